/** Hands the session to the firm's other app: a link carries a ticket that it redeems. */
import { encodeComponent } from '@/lib/uri';
import { ereq } from '@/net/erp/core';
import { asFlag, asText, firstText } from '@/net/reading';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { openLink } from '@/platform/links';

import { appName, IS_ERP_BUILD, switchTarget } from './pairs';

export async function canSwitchToErp(): Promise<boolean> {
  // Tested before the request, so an ERP build or an app without a partner gets false without
  // asking the server.
  if (!switchTarget() || IS_ERP_BUILD) return false;
  return asFlag((await api.appSwitchEligible()).erp);
}

export async function switchToErpApp() {
  const { ticket, message } = await api.appSwitchToErp();
  return openPairedApp(asText(ticket), asText(message));
}

export async function switchToCustomerApp() {
  const response = await ereq('/api/custapp/appswitch/to-customer', { method: 'POST', body: {} });
  return openPairedApp(asText(response.ticket), firstText(response, 'message', 'error'));
}

async function openPairedApp(ticket: string, refusal: string): Promise<{ ok: boolean }> {
  if (!ticket) {
    showAlert('Could not switch', refusal || 'Please try again.');
    return { ok: false };
  }
  const target = switchTarget();
  // Without a partner `openLink` is skipped, and the alert speaks of the "other app".
  const ok = !!target && (await openLink(`${target}://switch?t=${encodeComponent(ticket)}`));
  if (!ok) {
    showAlert(
      'App not installed',
      `Install the ${appName(target)} on this phone first (ask your admin for the APK link), then switch again.`,
    );
  }
  return { ok };
}
