/** Each staff portal may claim a tap on a notice before the shop routes it. */
type Data = Record<string, unknown>;
type PortalRouter = (screen: string, data: Data) => unknown;

/** One portal's slot; `takes` decides from the screen and the router's answer whose tap it is. */
function portalSlot(takes: { screens?: readonly string[]; answer?: true } = {}) {
  let router: PortalRouter | null = null;
  return {
    set: (fn: unknown) => {
      router = typeof fn === 'function' ? (fn as PortalRouter) : null;
    },
    route: (screen: string, data: Data = {}) => {
      if (!router || (takes.screens && !takes.screens.includes(screen))) return false;
      try {
        const answer = router(screen, data);
        return takes.answer ? answer === true : true;
      } catch {
        return false;
      }
    },
  };
}

export const { set: setHrmPushRouter, route: routeHrmPush } = portalSlot();
export const { set: setRiderPushRouter, route: routeRiderPush } = portalSlot({
  screens: ['Deliveries', 'DeliveryDetail'],
  answer: true,
});
export const { set: setOnboardingPushRouter, route: routeOnboardingPush } = portalSlot();
