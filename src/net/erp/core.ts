/** The ERP client's core: its token, and the request function behind every method. */
import { ERP_BASE } from '@/config';
import { debugApi } from '@/diagnostics/debugLog';
import { newTimeId } from '@/diagnostics/ids';
import { diagnosticPath } from '@/diagnostics/sanitize';

import { setAuthNotice } from '../authNotice';
import { createTokenStore } from '../credentials';
import { withQuery } from '../path';
import { asRecord, asText } from '../reading';
import { markUnanswered, sendRequest, reportRequestError } from '../request';
import type { ErpResult } from '../result';

const GET_TIMEOUT_MS = 45_000;
const WRITE_TIMEOUT_MS = 90_000;
const PROBE_TIMEOUT_MS = 10_000;
const PROBE_CACHE_MS = 15_000;
const REPORTER = { screen: 'erpapi.ereq', origin: ERP_BASE };

const tokenStore = createTokenStore('qv_erp_token');
let lastProbe: { token: string; at: number; dead: boolean } | null = null;
let pendingProbe: { token: string; dead: Promise<boolean> } | null = null;
let authExpiredHandler: (() => unknown) | null = null;
let expiryEmitted = false;

export const getErpToken = tokenStore.get;
export const loadErpToken = tokenStore.load;
export const onErpTokenChange = tokenStore.subscribe;

/** Sets the token, or clears it with null. Takes effect before it is persisted. */
export async function setErpToken(token: string | null | undefined): Promise<void> {
  tokenStore.set(token);
  lastProbe = null;
  expiryEmitted = false;
  await tokenStore.save();
}

/** Sets the handler that is called when the server has ended the ERP session. */
export function onErpAuthExpired(handler: (() => unknown) | null): void {
  authExpiredHandler = handler;
  expiryEmitted = false;
}

/** For the `Idempotency-Key` header: the server acts once, however often the request arrives. */
export const newIdemKey = (prefix = 'op'): string => `${prefix}-${newTimeId()}`;

/** Joins with exactly one slash: without it, the path would be read as part of the host's name. */
export const erpUrl = (path: string) => ERP_BASE + path.replace(/^\/*/, '/');

interface ErpOptions {
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE';
  body?: object;
  /** Whether to send the token; false only for sign-in. */
  auth?: boolean;
  extraHeaders?: Readonly<Record<string, string>>;
}

/** A request to the ERP; every method of `erpapi` goes through it. */
export async function ereq<Field extends string = string>(
  path: string,
  { method = 'GET', body, auth = true, extraHeaders }: ErpOptions = {},
): Promise<ErpResult<Field>> {
  const sentToken = auth ? getErpToken() : null;
  const started = Date.now();
  const timeout = method === 'GET' ? GET_TIMEOUT_MS : WRITE_TIMEOUT_MS;
  const outcome = await sendRequest({
    url: withQuery(erpUrl(path), '_client=erp-app'),
    method,
    body,
    token: sentToken,
    headers: extraHeaders,
    timeout,
    isSuperseded: () => auth && getErpToken() !== sentToken,
  });
  if (outcome.type === 'superseded') {
    const changed = { error: 'Session changed. Please reload.', _aborted: true } as ErpResult;
    return markUnanswered(changed, outcome, method);
  }

  const log = { base: ERP_BASE, method, path, ms: Date.now() - started };
  if (outcome.type === 'json' && outcome.json !== null) {
    const { status, ok, json } = outcome;
    debugApi({ ...log, status });
    const result = ok ? (json as ErpResult) : toErrorResult(status, json);
    const response = markUnanswered(result, outcome, method);
    return sentToken ? checkSession(path, sentToken, response) : response;
  }

  const details = { path, method };
  if (outcome.type === 'json' || outcome.type === 'invalid') {
    const { status } = outcome;
    debugApi({ ...log, status, error: 'Invalid server response (not JSON)' });
    reportRequestError(REPORTER, 'Invalid server response', { ...details, status });
    const result = { error: 'Invalid server response', _status: status } as ErpResult;
    return markUnanswered(result, outcome, method);
  }
  if (outcome.type === 'timeout') {
    const message = `Timed out (>${timeout}ms)`;
    debugApi({ ...log, error: message });
    reportRequestError(REPORTER, `${message}: ${method} ${diagnosticPath(path)}`, {
      ...details,
      budget: timeout,
    });
    const error = `This report is taking too long to answer (over ${timeout / 1000}s) — try a narrower date range, or report it.`;
    return markUnanswered({ error, _timeout: true } as ErpResult, outcome, method);
  }
  debugApi({ ...log, error: outcome.error });
  reportRequestError(REPORTER, outcome.error, details);
  const error = 'Unable to connect. Check your connection and try again.';
  return markUnanswered({ error, _network: true } as ErpResult, outcome, method);
}

/** An HTTP error always gets an `error` field, even if its body is not an object. */
function toErrorResult(status: number, json: unknown): ErpResult {
  const body = asRecord(json);
  return { ...body, error: body.error || `HTTP ${status}`, _status: status };
}

/** Clears the token only once the server confirms that it is invalid: one 401 is not enough. */
async function checkSession(
  path: string,
  sentToken: string,
  response: ErpResult,
): Promise<ErpResult> {
  if (getErpToken() !== sentToken) return response;
  if (response._status === 403 && response.platform_denied) {
    setAuthNotice(asText(response.error));
    await expireSession();
    return response;
  }
  if (response._status !== 401 || path.startsWith('/auth/')) return response;
  if (!(await tokenIsDead(sentToken)) || getErpToken() !== sentToken) return response;
  await expireSession();
  return {
    error: 'Your session expired — please sign in again.',
    _status: 401,
    _authExpired: true,
  } as ErpResult;
}

async function expireSession() {
  await setErpToken(null).catch(() => {});
  if (!authExpiredHandler || expiryEmitted) return;
  expiryEmitted = true;
  try {
    authExpiredHandler();
  } catch {
    // A failing handler must not change the response.
  }
}

/** Checks a token with the server. Concurrent 401s share one probe. */
async function tokenIsDead(token: string): Promise<boolean> {
  if (lastProbe?.token === token && Date.now() - lastProbe.at < PROBE_CACHE_MS)
    return lastProbe.dead;
  if (pendingProbe?.token === token) return pendingProbe.dead;
  const probe = { token, dead: probeToken(token) };
  pendingProbe = probe;
  const dead = await probe.dead;
  if (getErpToken() === token) lastProbe = { token, at: Date.now(), dead };
  if (pendingProbe === probe) pendingProbe = null;
  return dead;
}

async function probeToken(token: string) {
  const outcome = await sendRequest({
    url: `${ERP_BASE}/auth/me`,
    token,
    timeout: PROBE_TIMEOUT_MS,
  });
  return 'status' in outcome && outcome.status === 401;
}
