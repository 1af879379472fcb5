/*
 * Passes a notice to the first destination that takes it: a portal's own router, a page of this
 * app, the staff portal's global function, and at last the inbox or the parked tap.
 */
import { APP_MODE } from '@/config';
import { erpParams, erpTarget, parkTap } from '@/context/notices';
import type { PushPayload } from '@/context/types';

import { routeHrmPush, routeOnboardingPush, routeRiderPush } from './portalPush';
import { routes } from './routes';

declare global {
  /** Opens a page of the staff portal, where a build contains it. */
  var __QV_ERP_GO: ((screen: string, params: object) => void) | undefined;
}

type Navigate = (name: string, params: PushPayload) => void;
/**
 * An own-property check, so that a name like "toString" doesn't count as a page.
 */
const isRoute = (name: string) => Object.hasOwn(routes, name);

/** Opens the page that a notice is about. */
export function openNotice(screen: string, data: PushPayload, navigate: Navigate) {
  // `some` stops at the first router that accepts, so the order of the list is their precedence.
  if ([routeHrmPush, routeRiderPush, routeOnboardingPush].some((route) => route(screen, data)))
    return;
  if (data.type === 'request_answered' && isRoute('MyRequests'))
    return navigate('MyRequests', data);
  if (isRoute(screen)) return navigate(screen, data);

  // Reached only by names without a page here. A target alone isn't enough: the global function
  // must exist too, or the notice falls through to the last two cases.
  const target = erpTarget(screen, data);
  if (target && globalThis.__QV_ERP_GO) {
    globalThis.__QV_ERP_GO(target, erpParams(target, data));
  } else if (APP_MODE === 'storefront') {
    navigate('Notifications', data);
  } else {
    parkTap(screen, data);
  }
}
