/** The switcher's requests bypass the API clients, because each chooses its own token. */
import { COMPANY_CODE, ERP_BASE } from '@/config';
import { encodeComponent } from '@/lib/uri';
import { timeoutError } from '@/net/deadline';
import { getErpToken } from '@/net/erp/core';
import { getHrmToken } from '@/net/hrm/core';
import { withQuery } from '@/net/path';
import { asRecord, type Fields } from '@/net/reading';
import { sendRequest } from '@/net/request';
import { getToken } from '@/net/storefront';

import { readAllowedSections, type TokenKind } from './sections';

const TIMEOUT_MS = 30_000;

interface HeldToken {
  kind: TokenKind;
  token: string;
}

/** Every token that the app holds, in the order in which to try them from a section. */
export function heldTokens(current: TokenKind): HeldToken[] {
  const tokens = { erp: getErpToken(), hrm: getHrmToken(), customer: getToken() };
  const held: HeldToken[] = [];
  for (const kind of ['erp', current, 'hrm', 'customer'] as const) {
    const token = tokens[kind];
    if (token && !held.some((other) => other.token === token)) held.push({ kind, token });
  }
  return held;
}

/** Returns the body whatever the status; rejects when the request fails or times out. */
export async function call(
  path: string,
  options: { method?: 'GET' | 'POST'; body?: object; token?: string },
): Promise<Fields> {
  const outcome = await sendRequest({
    ...options,
    url: withQuery(`${ERP_BASE}/api/custapp${path}`, `ccode=${encodeComponent(COMPANY_CODE)}`),
    timeout: TIMEOUT_MS,
  });
  if (outcome.type === 'json') return asRecord(outcome.json);
  if (outcome.type === 'timeout') throw timeoutError();
  if (outcome.type === 'failed') throw new Error(outcome.error);
  return { success: false, message: 'Invalid server response' };
}

/** The sections of the first token that is an administrator's. */
export async function loadAllowedSections(held: HeldToken[]): Promise<string[]> {
  for (const { kind, token } of held) {
    const response = await call(`/appswitch/sections?kind=${kind}`, { token }).catch(() => null);
    if (response?.admin === true) return readAllowedSections(response);
  }
  return [];
}
