import { APP_MODE } from '@/config';
import { erpParams, erpTarget, parkTap } from '@/context/notifications/notificationBus';
import type { PushPayload } from '@/context/notifications/types';
import type { NavValue } from '@/ui/navigation/nav';
import type { RouteName } from '@/ui/navigation/routeTypes';

import { routeHrmPush, routeOnboardingPush, routeRiderPush } from './portalPush';
import { isRoute } from './routes';

declare global {
  /** Opens a screen of the staff portal, in builds that contain it. */
  var __QV_ERP_GO: ((screen: string, params: object) => void) | undefined;
}

/**
 * These params hold a screen's whole content. Any app on the phone can fake a tapped notification,
 * so they are accepted only from the app's own screens.
 */
const INTERNAL_PARAMS = ['context', 'doc', 'fileUri'];

const paramsOf = (data: PushPayload): PushPayload =>
  Object.fromEntries(Object.entries(data).filter(([name]) => !INTERNAL_PARAMS.includes(name)));

/** Opens a tapped notification's screen. */
export function openNotification(screen: string, data: PushPayload, nav: NavValue) {
  const open = (name: RouteName) => {
    // The chat on top stays, with what was typed there, and shows the showroom's messages.
    if (name === 'ClientChat' && nav.current.name === name) return nav.setParams({ ai: data.ai });
    // The data comes from outside and isn't typed; each screen parses the params that it reads.
    (nav.navigate as (name: RouteName, params: PushPayload) => void)(name, paramsOf(data));
  };
  if ([routeHrmPush, routeRiderPush, routeOnboardingPush].some((route) => route(screen, data)))
    return;
  if (data.type === 'request_answered') return open('MyRequests');
  if (isRoute(screen)) return open(screen);

  const target = erpTarget(screen, data);
  if (target && globalThis.__QV_ERP_GO) {
    globalThis.__QV_ERP_GO(target, erpParams(target, data));
  } else if (APP_MODE === 'storefront') {
    open('Notifications');
  } else {
    parkTap(screen, data);
  }
}
