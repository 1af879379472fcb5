/** The request function behind every onboarding method. Any response may renew the cookie. */
import { ONBOARDING_BASE } from '@/config';
import { originOf } from '@/config/edition';
import { encodeComponent } from '@/lib/uri';

import { cookieHeader, getOnboardingCookie, sessionCookieOf, setOnboardingCookie } from './cookie';
import { qs, withQuery, type Query } from '../path';
import { asRecord } from '../reading';
import { reportRequestError, sendRequest, type RequestOutcome } from '../request';
import type { OnboardingResult } from '../result';

const GET_TIMEOUT_MS = 30_000;
export const WRITE_TIMEOUT_MS = 90_000;
export const TIMED_OUT = 'The request timed out. Please try again.';
const REPORTER = {
  screen: 'onboarding.obreq',
  origin: originOf(ONBOARDING_BASE) || ONBOARDING_BASE,
};

/** The response's fields; none when its body is not a JSON object. */
export const fieldsOf = (outcome: RequestOutcome) =>
  asRecord(outcome.type === 'json' && outcome.json);

/** Like `qs`, but encodes the names too, and has no "?". */
function queryString(query: Query) {
  // Null and empty values are dropped but 0 is kept: { q: '', 'page no': 0 } gives 'page%20no=0'.
  // With nothing left the result is an empty string.
  const entries = Object.entries(query).map(([name, value]) => [encodeComponent(name), value]);
  return qs(Object.fromEntries(entries)).slice(1);
}

interface Options {
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE';
  body?: object;
  query?: Query;
}

/**
 * Resolves for every outcome handled below, so callers check `_ok` instead of catching;
 * `_aborted`, `_timeout` and `_network` tell apart the failures that have no HTTP status.
 */
export async function obreq(
  path: string,
  { method = 'GET', body, query }: Options = {},
): Promise<OnboardingResult> {
  // Kept for comparison: if the stored cookie differs before the headers arrive, someone signed in
  // or out meanwhile, and the response belongs to the earlier session.
  const sentCookie = getOnboardingCookie();
  let isAccepted = false;
  const outcome = await sendRequest({
    url: withQuery(ONBOARDING_BASE + path, queryString(query ?? {})),
    method,
    body,
    headers: cookieHeader(sentCookie),
    timeout: method === 'GET' ? GET_TIMEOUT_MS : WRITE_TIMEOUT_MS,
    // Checked only until the headers arrive, because they may change the cookie.
    isSuperseded: () => !isAccepted && getOnboardingCookie() !== sentCookie,
    async onHeaders(headers) {
      // Must come before the cookie is stored, or this request's own renewal would make it look
      // superseded.
      isAccepted = true;
      const cookie = sessionCookieOf(headers);
      if (cookie) await setOnboardingCookie(cookie);
    },
  });
  switch (outcome.type) {
    case 'superseded':
      return { _ok: false, _aborted: true, error: 'Session changed. Please reload.' };
    case 'timeout':
      return { _ok: false, _timeout: true, error: TIMED_OUT };
    case 'failed':
      reportRequestError(REPORTER, outcome.error, { path, method });
      return {
        _ok: false,
        _network: true,
        error: 'Network error — is the onboarding server reachable?',
      };
  }
  const { status, ok } = outcome;
  // Only a default: an `error` from the server replaces it, even an empty one.
  const fallback = ok ? {} : { error: `Request failed (${status})` };
  // `_status` and `_ok` are spread over last, so a body such as { _ok: 'no' } cannot change what
  // the HTTP status says.
  return { ...fallback, ...fieldsOf(outcome), _status: status, _ok: ok };
}
