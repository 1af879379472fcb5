/** Each staff portal may handle a notification tap before the storefront routes it. */
type Data = Record<string, unknown>;
type PortalRouter = (screen: string, data: Data) => unknown;

/** `screens` limits the taps a portal sees; with `mustConfirm`, its router must return true. */
function createPortalRoute(options: { screens?: readonly string[]; mustConfirm?: true } = {}) {
  let router: PortalRouter | null = null;
  return {
    set: (fn: unknown) => {
      router = typeof fn === 'function' ? (fn as PortalRouter) : null;
    },
    route: (screen: string, data: Data = {}) => {
      if (!router || (options.screens && !options.screens.includes(screen))) return false;
      try {
        const result = router(screen, data);
        return options.mustConfirm ? result === true : true;
      } catch {
        return false;
      }
    },
  };
}

export const { set: setHrmPushRouter, route: routeHrmPush } = createPortalRoute();
export const { set: setRiderPushRouter, route: routeRiderPush } = createPortalRoute({
  screens: ['Deliveries', 'DeliveryDetail'],
  mustConfirm: true,
});
export const { set: setOnboardingPushRouter, route: routeOnboardingPush } = createPortalRoute();
