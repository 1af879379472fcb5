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
    // Goes back to an open chat: it shows the new message too, and still has the typed text.
    const isOpenChat = (entry: NavValue['current']) =>
      name === 'ClientChat' && entry.name === name && !entry.params.ai;
    const depth = nav.stack.findLastIndex(isOpenChat);
    // The data comes from outside and isn't typed; each screen parses the params that it reads.
    if (depth < 0)
      return (nav.navigate as (name: RouteName, params: PushPayload) => void)(name, paramsOf(data));
    for (let above = nav.stack.length - 1; above > depth; above--) nav.goBack();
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
