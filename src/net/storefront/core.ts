/** The storefront client's core: its token, and the request function behind every method. */
import { API_BASE, API_ORIGIN, COMPANY_CODE, CUSTOMER_APP_KEY } from '@/config';
import { accountChanged, connectAnalytics } from '@/diagnostics/analytics';
import { debugApi } from '@/diagnostics/debugLog';
import { diagnosticPath } from '@/diagnostics/sanitize';
import { encodeComponent } from '@/lib/uri';

import { createTokenStore } from '../credentials';
import { withQuery } from '../path';
import { wlOrigin } from '../portalOrigin';
import { clearCache, readCache, writeCache } from '../publicCache';
import { asRecord } from '../reading';
import { markUnanswered, reportRequestError, sendRequest } from '../request';
import type { ApiResult } from '../result';

const EXPIRY_THROTTLE_MS = 10_000;
const REPORTER = { screen: 'client.req', origin: API_ORIGIN };

const tokenStore = createTokenStore('qv_token');
/** An in-memory token that takes precedence, such as for an admin viewing as a customer. */
let overrideToken: string | null = null;
let reauthHook: (() => unknown) | null = null;
let pendingReauth: Promise<boolean> | null = null;
let sessionExpiredHandler: (() => unknown) | null = null;
let expiredAt = 0;

export const getToken = tokenStore.get;
export const onTokenChange = tokenStore.subscribe;
export const authToken = () => overrideToken ?? tokenStore.get();

connectAnalytics({ token: getToken, origin: wlOrigin });

export async function loadToken(): Promise<string | null> {
  const token = await tokenStore.load();
  notifyAnalytics();
  return token;
}

function notifyAnalytics() {
  try {
    accountChanged();
  } catch {
    // Analytics must never block signing in or out.
  }
}

/** Sets the token, or clears it with null. */
export async function setToken(token: string | null | undefined): Promise<void> {
  tokenStore.set(token);
  notifyAnalytics();
  overrideToken = null;
  reauthHook = null;
  expiredAt = 0;
  await clearCache();
  await tokenStore.save();
}

export function setTokenOverride(token: string | null): void {
  overrideToken = token || null;
}

/** `hook` renews the override token after a 401 and returns whether it succeeded. */
export function setOverrideReauthHook(hook: (() => unknown) | null): void {
  reauthHook = typeof hook === 'function' ? hook : null;
}

/** Sets the handler that is called when the server rejects the token, at most every 10 s. */
export function onSessionExpired(handler: (() => unknown) | null): void {
  sessionExpiredHandler = handler;
}

export const companyParam = COMPANY_CODE && `ccode=${encodeComponent(COMPANY_CODE)}`;
export const apiUrl = (path: string) => withQuery(API_BASE + path, companyParam);

/** 10 s; for large bodies (embedded images), the time that a slow connection needs. */
export const timeoutFor = (length: number) =>
  length < 262_144 ? 10_000 : Math.min(30_000 + (length / 200_000) * 1000, 180_000);

export const failure = (message: string, flag?: '_network' | '_timeout' | '_aborted') =>
  ({ success: false, message, ...(flag && { [flag]: true }) }) as ApiResult;

export const NETWORK_ERROR = failure('Network error — is the API reachable?', '_network');
export const TIMEOUT_ERROR = failure(
  'The server took too long to answer — try again, or use a smaller file.',
  '_timeout',
);
export const invalidResponse = (status: number): ApiResult => ({
  ...failure('Invalid server response'),
  ...(status >= 400 && status < 500 && { _status: status }),
});
export const SESSION_CHANGED = failure('Session changed. Please reload.', '_aborted');

const statuses = new WeakMap<object, number>();
/** The HTTP status; undefined without a response. */
export const statusOf = (response: ApiResult) => statuses.get(response) ?? response._status;

interface Options {
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE';
  body?: object;
  /** Whether to send the token. */
  auth?: boolean;
  /** In ms; overrides `timeoutFor`. */
  timeout?: number;
  extraHeaders?: Readonly<Record<string, string>>;
  /** Accepts a bare list in place of a record. */
  acceptsList?: boolean;
}

/**
 * False for a list, string or number in place of a record: it has no fields, so a screen would show
 * it as an empty result. An empty list is accepted: some servers send one for an empty record.
 */
function isReadable(json: unknown, { method = 'GET', acceptsList }: Options) {
  if (json === null) return false;
  if (method !== 'GET') return true;
  return Array.isArray(json) ? acceptsList || !json.length : typeof json === 'object';
}

/** Gateways and rate limiters send errors without `success`, which would pass for empty data. */
export const withSuccess = ({ ok, json }: { ok: boolean; json: unknown }) =>
  (ok || 'success' in asRecord(json) ? json : { ...asRecord(json), success: false }) as ApiResult;

export async function req(
  path: string,
  options: Options = {},
  isRetry = false,
): Promise<ApiResult> {
  const { method = 'GET', body, auth = false, timeout, extraHeaders = {} } = options;
  const url = apiUrl(path);
  const sentToken = auth ? authToken() : null;
  const overridden = auth && overrideToken !== null;
  const isPublic = method === 'GET' && !auth && !('Authorization' in extraHeaders);
  const started = Date.now();
  const isSuperseded = () => auth && authToken() !== sentToken;

  const outcome = await sendRequest({
    url,
    method,
    body,
    token: sentToken,
    headers: {
      ...(CUSTOMER_APP_KEY && { 'X-App-Key': CUSTOMER_APP_KEY }),
      ...extraHeaders,
    },
    timeout: timeout || timeoutFor,
    isSuperseded,
  });
  if (outcome.type === 'superseded') return markUnanswered(SESSION_CHANGED, outcome, method);

  if ('status' in outcome && outcome.status === 401) {
    if (overridden && !isRetry) {
      const renewed = await reauthenticateOverride();
      if (renewed && overrideToken !== null) return req(path, options, true);
      // The user changed meanwhile: neither retry as the new user nor return the response.
      if (isSuperseded()) return SESSION_CHANGED;
    }
    if (auth && !overridden && path !== '/auth/logout') emitSessionExpired();
  }

  const log = { base: API_BASE, method, path, ms: Date.now() - started };
  if (outcome.type === 'json' && isReadable(outcome.json, options)) {
    debugApi({ ...log, status: outcome.status });
    if (isPublic && outcome.ok) void writeCache(url, outcome.json);
    const response = markUnanswered(withSuccess(outcome), outcome, method);
    if (response && typeof response === 'object') statuses.set(response, outcome.status);
    return response;
  }

  const details = { path, method };
  if (outcome.type === 'json' || outcome.type === 'invalid') {
    const { status } = outcome;
    debugApi({ ...log, status, error: 'Invalid server response (not JSON)' });
    reportRequestError(REPORTER, 'Invalid server response', { ...details, status });
    return markUnanswered(invalidResponse(status), outcome, method);
  }
  const timedOut = outcome.type === 'timeout';
  debugApi({ ...log, error: timedOut ? 'Timed out' : outcome.error });
  const cached = isPublic && (await cachedResponse(path));
  if (cached) return cached;
  reportRequestError(
    REPORTER,
    timedOut ? `Timed out: ${method} ${diagnosticPath(path)}` : outcome.error,
    details,
  );
  return markUnanswered(timedOut ? TIMEOUT_ERROR : NETWORK_ERROR, outcome, method);
}

/** The cached response of a public GET; null if there is none or it has expired. */
export async function cachedResponse(path: string): Promise<ApiResult | null> {
  const cached = await readCache(apiUrl(path));
  return cached && { ...cached.body, _stale: true, _cachedAt: cached.at };
}

/** Requests that get a 401 while the hook is running share its result. */
function reauthenticateOverride(): Promise<boolean> {
  const hook = reauthHook;
  if (!hook) return Promise.resolve(false);
  pendingReauth ??= Promise.resolve()
    .then(hook)
    .then(Boolean, () => false)
    .finally(() => (pendingReauth = null));
  return pendingReauth;
}

function emitSessionExpired() {
  const handler = sessionExpiredHandler;
  if (!handler || !authToken() || Date.now() - expiredAt <= EXPIRY_THROTTLE_MS) return;
  expiredAt = Date.now();
  setTimeout(async () => {
    try {
      await handler();
    } catch {
      // The request has already resolved, so there is no caller to throw to.
    }
  });
}

type ApiPromise<Field extends string> = Promise<ApiResult<Field>>;

// Shorthands for `req`. All but the public ones send the token.
export const get = <Field extends string = string>(path: string): ApiPromise<Field> =>
  req(path, { auth: true });
export const post = <Field extends string = string>(
  path: string,
  body?: object,
): ApiPromise<Field> => req(path, { method: 'POST', auth: true, body });
export const put = <Field extends string = string>(
  path: string,
  body?: object,
): ApiPromise<Field> => req(path, { method: 'PUT', auth: true, body });
export const remove = <Field extends string = string>(path: string): ApiPromise<Field> =>
  req(path, { method: 'DELETE', auth: true });
/** Responses are cached for offline use. */
export const getPublic = <Field extends string = string>(path: string): ApiPromise<Field> =>
  req(path);
export const postPublic = <Field extends string = string>(
  path: string,
  body: object,
): ApiPromise<Field> => req(path, { method: 'POST', body });
