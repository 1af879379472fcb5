import { onSession } from '@/context/session/events';
import { sameUser } from '@/context/session/session';
import { actions } from '@/context/session/signIn';
import { getHrmToken, holdHrmToken } from '@/net/hrm/core';
import { asText, type Fields } from '@/net/reading';

import { call, heldTokens } from './requests';
import type { TokenKind } from './sections';

const refusal = (response: Fields) => new Error(asText(response.message) || 'Could not switch.');

async function requestTicket(from: TokenKind, to: TokenKind): Promise<string> {
  const held = heldTokens(from);
  if (!held.length) throw new Error('Please sign in again.');
  let last: Fields = {};
  for (const { kind, token } of held) {
    const body = { kind, to };
    last = await call('/appswitch/ticket', { method: 'POST', body, token }).catch(() => last);
    if (asText(last.ticket)) return asText(last.ticket);
  }
  throw refusal(last);
}

/**
 * Holds the token in memory until the user signs out. A persisted one would survive that, because
 * signing out clears no HRM tokens, and the next user could switch sections with it.
 */
function borrowHrmToken(token: string) {
  const unsubscribe = onSession('end', () => {
    unsubscribe();
    if (getHrmToken() === token) holdHrmToken(null);
  });
  holdHrmToken(token);
}

/** Exchanges a held token for one of the section's kind and signs in; rejects with the reason. */
export async function signInToSection(from: TokenKind, to: TokenKind): Promise<void> {
  if (to === 'hrm' && getHrmToken()) return;
  const isSameUser = sameUser();
  const body = { ticket: await requestTicket(from, to), device_name: 'app (section switch)' };
  const response = await call('/appswitch/redeem', { method: 'POST', body });
  // The user may have signed out during the request.
  if (!isSameUser()) throw new Error('Session changed. Please reload.');
  const token = asText(response.token);
  if (!token || response.target !== to) throw refusal(response);

  if (to === 'hrm') return borrowHrmToken(token);
  const isErp = to === 'erp';
  const { ok, message } = await (isErp ? actions.erpLoginWithToken : actions.loginWithToken)(token);
  if (!ok) throw new Error(message || (isErp ? 'ERP sign-in failed.' : 'Sign-in failed.'));
}
