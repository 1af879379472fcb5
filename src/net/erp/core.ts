/** The road to the staff server: its credential, and the one function behind every method. */
import { ERP_BASE } from '@/config';
import { diagnosticPath } from '@/diagnostics/clean';
import { debugApi } from '@/diagnostics/debugLog';
import { newTimeId } from '@/diagnostics/ids';

import { leaveAuthNotice } from '../authNotice';
import { createCredential } from '../credentials';
import { withQuery } from '../path';
import { asRecord, asText } from '../reading';
import { exchange, reportCall } from '../request';
import type { ErpResult } from '../result';

const GET_LIMIT = 45_000;
const CHANGE_LIMIT = 90_000;
const PROBE_LIMIT = 10_000;
const VERDICT_AGE = 15_000;
const FROM = { screen: 'erpapi.ereq', origin: ERP_BASE };

const credential = createCredential('qv_erp_token');
let verdict: { token: string; at: number; dead: boolean } | null = null;
let probe: { token: string; dead: Promise<boolean> } | null = null;
let authExpired: (() => unknown) | null = null;
let toldExpiry = false;

export const getErpToken = credential.get;
export const loadErpToken = credential.load;
export const onErpTokenChange = credential.onHold;

/** Signs in with a new credential, or out with null; in force at once. */
export async function setErpToken(token: string | null | undefined): Promise<void> {
  credential.hold(token);
  verdict = null;
  toldExpiry = false;
  await credential.save();
}

/** Told when the server has ended the staff session. */
export function onErpAuthExpired(handler: (() => unknown) | null): void {
  authExpired = handler;
  toldExpiry = false;
}

/** For the `Idempotency-Key` header: the server acts once, however often the call arrives. */
export const newIdemKey = (prefix = 'op'): string => `${prefix}-${newTimeId()}`;

export interface ErpOptions {
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE';
  body?: object;
  /** Whether the call carries the credential; all do but signing in. */
  auth?: boolean;
  extraHeaders?: Readonly<Record<string, string>>;
}

export async function ereq<Field extends string = string>(
  path: string,
  { method = 'GET', body, auth = true, extraHeaders }: ErpOptions = {},
): Promise<ErpResult<Field>> {
  const sent = auth ? getErpToken() : null;
  const started = Date.now();
  const limit = method === 'GET' ? GET_LIMIT : CHANGE_LIMIT;
  const outcome = await exchange({
    // Without its slash, a path would be read as part of the host's name.
    url: withQuery(ERP_BASE + path.replace(/^\/?/, '/'), '_client=erp-app'),
    method,
    body,
    credential: sent,
    headers: extraHeaders,
    timeout: limit,
    outdated: () => auth && getErpToken() !== sent,
  });
  if (outcome.end === 'outdated') {
    return { error: 'Session changed. Please reload.', _aborted: true } as ErpResult;
  }

  const log = { base: ERP_BASE, method, path, ms: Date.now() - started };
  if (outcome.end === 'answer' && outcome.json !== null) {
    const { status, ok, json } = outcome;
    debugApi({ ...log, status });
    const answer = ok ? (json as ErpResult) : failed(status, json);
    return sent ? checkSession(path, sent, answer) : answer;
  }

  const about = { path, method };
  if (outcome.end === 'answer' || outcome.end === 'garbled') {
    const { status } = outcome;
    debugApi({ ...log, status, error: 'Invalid server response (not JSON)' });
    reportCall(FROM, 'Invalid server response', { ...about, status });
    return { error: 'Invalid server response', _status: status } as ErpResult;
  }
  if (outcome.end === 'timeout') {
    const late = `Timed out (>${limit}ms)`;
    debugApi({ ...log, error: late });
    reportCall(FROM, `${late}: ${method} ${diagnosticPath(path)}`, { ...about, budget: limit });
    const error = `This report is taking too long to answer (over ${limit / 1000}s) — try a narrower date range, or report it.`;
    return { error, _timeout: true } as ErpResult;
  }
  debugApi({ ...log, error: outcome.error });
  reportCall(FROM, outcome.error, about);
  return {
    error: 'Unable to connect. Check your connection and try again.',
    _network: true,
  } as ErpResult;
}

/** A refusal always says so, also when the server sent something other than a record with it. */
function failed(status: number, json: unknown): ErpResult {
  const body = asRecord(json);
  return { ...body, error: body.error || `HTTP ${status}`, _status: status };
}

/** The credential goes only when the server has really ended it: one refusal alone proves nothing. */
async function checkSession(path: string, sent: string, answer: ErpResult): Promise<ErpResult> {
  if (getErpToken() !== sent) return answer;
  if (answer._status === 403 && answer.platform_denied) {
    leaveAuthNotice(asText(answer.error));
    await dropCredential();
    return answer;
  }
  if (answer._status !== 401 || path.startsWith('/auth/')) return answer;
  if (!(await tokenIsDead(sent)) || getErpToken() !== sent) return answer;
  await dropCredential();
  return {
    error: 'Your session expired — please sign in again.',
    _status: 401,
    _authExpired: true,
  } as ErpResult;
}

async function dropCredential() {
  await setErpToken(null).catch(() => {});
  if (!authExpired || toldExpiry) return;
  toldExpiry = true;
  try {
    authExpired();
  } catch {
    // The answer is the same, whatever the listener makes of it.
  }
}

/** Asks the server about a credential: once for all calls that are refused together. */
async function tokenIsDead(token: string): Promise<boolean> {
  if (verdict?.token === token && Date.now() - verdict.at < VERDICT_AGE) return verdict.dead;
  if (probe?.token === token) return probe.dead;
  const mine = { token, dead: askAbout(token) };
  probe = mine;
  const dead = await mine.dead;
  if (getErpToken() === token) verdict = { token, at: Date.now(), dead };
  if (probe === mine) probe = null;
  return dead;
}

async function askAbout(token: string) {
  const outcome = await exchange({
    url: `${ERP_BASE}/auth/me`,
    credential: token,
    timeout: PROBE_LIMIT,
  });
  return 'status' in outcome && outcome.status === 401;
}
