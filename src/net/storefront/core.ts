/** The road to the firm's main server: its credential, and the one function behind every method. */
import { API_BASE, API_ORIGIN, COMPANY_CODE, CUSTOMER_APP_KEY } from '@/config';
import { accountChanged, connectAnalytics } from '@/diagnostics/analytics';
import { diagnosticPath } from '@/diagnostics/clean';
import { debugApi } from '@/diagnostics/debugLog';

import { createCredential } from '../credentials';
import { withQuery } from '../path';
import { wlOrigin } from '../portalOrigin';
import { clearCache, readCache, writeCache } from '../publicCache';
import { exchange, reportCall } from '../request';
import type { ApiResult } from '../result';

const QUIET_AFTER_EXPIRY = 10_000;
const FROM = { screen: 'client.req', origin: API_ORIGIN };

const credential = createCredential('qv_token');
/** A credential for this run only, such as an administrator's view of a customer. */
let override: string | null = null;
let reauthenticate: (() => unknown) | null = null;
let renewing: Promise<boolean> | null = null;
let sessionExpired: (() => unknown) | null = null;
let expiredAt = 0;

export const getToken = credential.get;
export const onTokenChange = credential.onHold;
export const credentialInForce = () => override ?? credential.get();

connectAnalytics({ token: getToken, origin: wlOrigin });

export async function loadToken(): Promise<string | null> {
  const token = await credential.load();
  tellAnalytics();
  return token;
}

function tellAnalytics() {
  try {
    accountChanged();
  } catch {
    // Statistics never stand in the way of signing in or out.
  }
}

/** Signs in with a new credential, or out with null. */
export async function setToken(token: string | null | undefined): Promise<void> {
  credential.hold(token);
  tellAnalytics();
  override = null;
  reauthenticate = null;
  expiredAt = 0;
  await clearCache();
  await credential.save();
}

export function setTokenOverride(token: string | null): void {
  override = token || null;
}

/** `hook` renews the override credential after a refusal, and says whether it could. */
export function setOverrideReauthHook(hook: (() => unknown) | null): void {
  reauthenticate = typeof hook === 'function' ? hook : null;
}

/** Told when the server refuses the credential; at most once in ten seconds. */
export function onSessionExpired(handler: (() => unknown) | null): void {
  sessionExpired = handler;
}

export const companyPair = COMPANY_CODE && `ccode=${encodeURIComponent(COMPANY_CODE)}`;
export const addressOf = (path: string) => withQuery(API_BASE + path, companyPair);

/** Ten seconds, and for bodies with pictures in them the time that a slow line takes. */
export const timeoutFor = (length: number) =>
  length < 262_144 ? 10_000 : Math.min(30_000 + (length / 200_000) * 1000, 180_000);

export const failure = (message: string, flag?: '_network' | '_timeout' | '_aborted') =>
  ({ success: false, message, ...(flag && { [flag]: true }) }) as ApiResult;

export const NO_ANSWER = failure('Network error — is the API reachable?', '_network');
export const TOO_LATE = failure(
  'The server took too long to answer — try again, or use a smaller file.',
  '_timeout',
);
export const UNREADABLE = failure('Invalid server response');
const FORMER_SESSION = failure('Session changed. Please reload.', '_aborted');

const statuses = new WeakMap<object, number>();
/** The HTTP status that an answer came with; none for an answer that the client made. */
export const statusOf = (answer: ApiResult) => statuses.get(answer);

export interface Options {
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE';
  body?: object;
  /** Whether the call carries the credential in force. */
  auth?: boolean;
  /** In ms, in place of `timeoutFor`. */
  timeout?: number;
  extraHeaders?: Readonly<Record<string, string>>;
}

export async function req(path: string, options: Options = {}, again = false): Promise<ApiResult> {
  const { method = 'GET', body, auth = false, timeout, extraHeaders = {} } = options;
  const url = addressOf(path);
  const sent = auth ? credentialInForce() : null;
  const overridden = auth && override !== null;
  const isPublic = method === 'GET' && !auth && !('Authorization' in extraHeaders);
  const started = Date.now();
  const outdated = () => auth && credentialInForce() !== sent;

  const outcome = await exchange({
    url,
    method,
    body,
    credential: sent,
    headers: {
      // React Native would put the fetch option for this into the address.
      'Cache-Control': 'no-cache, no-store',
      ...(CUSTOMER_APP_KEY && { 'X-App-Key': CUSTOMER_APP_KEY }),
      ...extraHeaders,
    },
    timeout: timeout || timeoutFor,
    outdated,
  });
  if (outcome.end === 'outdated') return FORMER_SESSION;

  if ('status' in outcome && outcome.status === 401) {
    if (overridden && !again) {
      const renewed = await renewOverride();
      if (renewed && override !== null) return req(path, options, true);
      // Who signed in or out meanwhile is neither to send this call nor to see its answer.
      if (outdated()) return FORMER_SESSION;
    }
    if (auth && !overridden && path !== '/auth/logout') tellExpiry();
  }

  const log = { base: API_BASE, method, path, ms: Date.now() - started };
  if (outcome.end === 'answer' && outcome.json !== null) {
    debugApi({ ...log, status: outcome.status });
    if (isPublic && outcome.ok) void writeCache(url, outcome.json);
    if (typeof outcome.json === 'object') statuses.set(outcome.json, outcome.status);
    return outcome.json as ApiResult;
  }

  const about = { path, method };
  if (outcome.end === 'answer' || outcome.end === 'garbled') {
    const { status } = outcome;
    debugApi({ ...log, status, error: 'Invalid server response (not JSON)' });
    reportCall(FROM, 'Invalid server response', { ...about, status });
    return UNREADABLE;
  }
  const late = outcome.end === 'timeout';
  debugApi({ ...log, error: late ? 'Timed out' : outcome.error });
  const stored = isPublic && (await storedAnswer(path));
  if (stored) return stored;
  reportCall(FROM, late ? `Timed out: ${method} ${diagnosticPath(path)}` : outcome.error, about);
  return late ? TOO_LATE : NO_ANSWER;
}

/** What the server last said to a public question; null when it was too long ago. */
export async function storedAnswer(path: string): Promise<ApiResult | null> {
  const kept = await readCache(addressOf(path));
  return kept && { ...kept.body, _stale: true, _cachedAt: kept.at };
}

/** All calls that are refused while the hook runs wait for its one answer. */
function renewOverride(): Promise<boolean> {
  const hook = reauthenticate;
  if (!hook) return Promise.resolve(false);
  renewing ??= Promise.resolve()
    .then(hook)
    .then(Boolean, () => false)
    .finally(() => (renewing = null));
  return renewing;
}

function tellExpiry() {
  const handler = sessionExpired;
  if (!handler || !credentialInForce() || Date.now() - expiredAt <= QUIET_AFTER_EXPIRY) return;
  expiredAt = Date.now();
  setTimeout(async () => {
    try {
      await handler();
    } catch {
      // The call that was refused has been answered long since.
    }
  });
}

/** The forms that nearly every method has; all but the public ones carry the credential. */
type Reply<Field extends string> = Promise<ApiResult<Field>>;

export const get = <Field extends string = string>(path: string): Reply<Field> =>
  req(path, { auth: true });
export const post = <Field extends string = string>(path: string, body?: object): Reply<Field> =>
  req(path, { method: 'POST', auth: true, body });
export const put = <Field extends string = string>(path: string, body?: object): Reply<Field> =>
  req(path, { method: 'PUT', auth: true, body });
export const remove = <Field extends string = string>(path: string): Reply<Field> =>
  req(path, { method: 'DELETE', auth: true });
/** Its answers are kept, for when the server can't be reached. */
export const getPublic = <Field extends string = string>(path: string): Reply<Field> => req(path);
export const postPublic = <Field extends string = string>(
  path: string,
  body: object,
): Reply<Field> => req(path, { method: 'POST', body });
