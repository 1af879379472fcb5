/**
 * The HRM client's core. Every request carries the HRM token; clearing it after a 401 is up to the caller.
 */
import { HRM_BASE, HRM_ORIGIN, WEB_CCODE } from '@/config';

import { createTokenStore } from '../credentials';
import { asRecord } from '../reading';
import { sendRequest, reportRequestError } from '../request';
import type { HrmResult } from '../result';

const REPORTER = { screen: 'hrm.hreq', origin: HRM_ORIGIN };

const tokenStore = createTokenStore('qv_hrm_token');
export const getHrmToken = tokenStore.get;
export const loadHrmToken = tokenStore.load;
/** Sets the token until the app closes, without persisting it. */
export const holdHrmToken = tokenStore.set;

/**
 * Memory is updated first and storage second, because `save` writes what the store holds.
 * `holdHrmToken` is the first half alone.
 */
export function setHrmToken(token: string | null | undefined): Promise<void> {
  tokenStore.set(token);
  return tokenStore.save();
}

/**
 * The flag lets a caller tell the kinds of failure apart without comparing messages, which are
 * meant for display.
 */
export const failure = (message: string, flag?: '_network' | '_timeout' | '_aborted') =>
  ({ success: false, message, ...(flag && { [flag]: true }) }) as HrmResult;

/**
 * The single exit for the HRM calls of this folder. Timeouts, network errors and bad answers come
 * back as values with `success: false`, and only network errors and invalid answers are reported.
 */
export async function hreq<Field extends string = string>(
  path: string,
  { method = 'GET', body }: { method?: 'GET' | 'POST' | 'PUT' | 'DELETE'; body?: object } = {},
): Promise<HrmResult<Field>> {
  // Read once, so that the token sent and the one compared later are the same value.
  const sentToken = getHrmToken();
  const outcome = await sendRequest({
    url: HRM_BASE + path,
    method,
    body: body && WEB_CCODE && !('ccode' in body) ? { ...body, ccode: WEB_CCODE } : body,
    token: sentToken,
    timeout: method === 'GET' ? 30_000 : 90_000,
    // Compares values, so setting the same token again during a request does not discard its
    // answer.
    isSuperseded: () => getHrmToken() !== sentToken,
  });
  const details = { path, method };
  switch (outcome.type) {
    case 'superseded':
      return failure('Session changed. Please reload.', '_aborted');
    case 'timeout':
      return failure('The request timed out. Please try again.', '_timeout');
    case 'failed':
      reportRequestError(REPORTER, outcome.error, details);
      return failure('Network error — is the HRMS server reachable?', '_network');
  }
  // The `switch` has returned for the other failures; past this check the outcome has a status and
  // a non-null body.
  if (outcome.type === 'invalid' || outcome.json === null) {
    reportRequestError(REPORTER, 'Invalid server response', details);
    return failure('Invalid server response');
  }
  const { status, ok, json } = outcome;
  if (ok) return json as HrmResult;
  const response = asRecord(json);
  const message = response.message || `Request failed (${status})`;
  // The order decides: the server's extra fields are kept, but its `success` cannot override the
  // false. An empty body with status 404 gives the message 'Request failed (404)'.
  return { ...response, success: false, _status: status, message };
}
