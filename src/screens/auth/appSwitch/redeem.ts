/*
 * Trades a switch ticket for a token and signs in with it. The build picks one of two descriptions
 * of an app, and both go through the same steps.
 */
import { actions } from '@/context/session/signIn';
import { ereq } from '@/net/erp/core';
import { asText } from '@/net/reading';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';

import { IS_ERP_BUILD } from './pairs';

const CUSTOMER_APP = {
  target: 'customer',
  route: 'Main',
  redeem: (ticket: string) => api.appSwitchRedeem(ticket),
  signIn: (token: string) => actions.loginWithToken(token, true),
} as const;

const ERP_APP = {
  target: 'erp',
  route: 'ErpPortal',
  redeem: (ticket: string) =>
    ereq('/api/custapp/appswitch/redeem', {
      method: 'POST',
      body: { ticket, device_name: 'erp-app (switch)' },
      auth: false,
    }),
  signIn: (token: string) => actions.erpLoginWithToken(token, true),
} as const;

/** Returns the route to open, or null on failure, which leaves the current session unchanged. */
export async function signInWithTicket(ticket: string) {
  // Both objects have the same shape, so nothing below needs to know which app is running.
  const app = IS_ERP_BUILD ? ERP_APP : CUSTOMER_APP;
  const response = await app.redeem(ticket);
  // A ticket for the other app stops here: in the customer app a `target` of `erp` gives false, so
  // `signIn` is not called.
  const token = response.target === app.target && asText(response.token);
  const result = token ? await app.signIn(token) : { ok: false, message: asText(response.message) };
  if (result.ok) return app.route;
  showAlert('Switch failed', result.message || 'Please switch again.');
  return null;
}
