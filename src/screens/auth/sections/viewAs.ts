/** The ERP portal can open the customer app as one of the firm's customers sees it. */
import { endCustomerSession } from '@/context/session/session';
import { actions } from '@/context/session/signIn';
import { createEmitter } from '@/lib/emitter';
import { getErpToken } from '@/net/erp/core';
import type { Id } from '@/net/reading';
import { showAlert } from '@/platform/alerts';

interface ViewAsRequest {
  /** The customer's storefront token. */
  token?: string;
  name?: string;
  ledgerId?: Id;
  minutes?: number;
}

export interface ViewAs {
  name: string;
  ledgerId: Id;
  endsAt: number;
}

const requests = createEmitter<[request: ViewAsRequest]>();
export const startViewAs = requests.emit;
export const onViewAs = requests.subscribe;

/** Signs in as the customer; null when that fails. */
export async function enterViewAs(request: ViewAsRequest): Promise<ViewAs | null> {
  if (!request.token) return null;
  const { ok, message } = await actions.loginWithToken(request.token);
  if (!ok) {
    showAlert('Could not open', message || 'Please try again.');
    return null;
  }
  return {
    name: request.name || 'customer',
    ledgerId: request.ledgerId || 0,
    endsAt: Date.now() + (Number(request.minutes) || 30) * 60_000,
  };
}

/** Goes back to the administrator's session; returns the params for the ERP portal. */
export async function exitViewAs({ ledgerId }: ViewAs) {
  await endCustomerSession();
  const erpToken = getErpToken();
  if (erpToken) await actions.erpLoginWithToken(erpToken);
  return { initial: 'Customer360', ...(ledgerId !== 0 && { initialParams: { id: ledgerId } }) };
}
