/** The JSON request behind every API client. It has a timeout and never throws. */
import { reportError } from '@/diagnostics/errors';
import { diagnosticPath } from '@/diagnostics/sanitize';

import { withDeadline } from './deadline';
import { asRecord } from './reading';

interface RequestOptions {
  url: string;
  method?: string;
  /** Sent as JSON unless undefined. */
  body?: unknown;
  /** Sent in place of `body`, without the JSON headers. */
  form?: FormData;
  token?: string | null;
  /** Override the default headers. */
  headers?: Readonly<Record<string, string>>;
  /** In ms, including reading the response; or a function of the request body's length. */
  timeout: number | ((length: number) => number);
  /**
   * Whether the session has changed since sending. Checked after the headers and after the body.
   */
  isSuperseded?: () => boolean;
  /** Gets the response's headers before its body is read. If it rejects, the request fails. */
  onHeaders?: (headers: Headers) => void | Promise<void>;
}

export type RequestOutcome =
  | { type: 'json'; status: number; ok: boolean; json: unknown }
  /** The body is not JSON: a gateway's HTML, empty or truncated. */
  | { type: 'invalid'; status: number; ok: boolean }
  | { type: 'superseded' }
  /** Has a status if the headers had arrived. */
  | { type: 'timeout'; status?: number }
  | { type: 'failed'; error: string };

export async function sendRequest(request: RequestOptions): Promise<RequestOutcome> {
  let status: number | undefined;
  try {
    const body = request.body === undefined ? undefined : JSON.stringify(request.body);
    // Expo's fetch ignores the `cache` option, and Android would keep responses after sign-out.
    const headers: Record<string, string> = { 'Cache-Control': 'no-cache, no-store' };
    if (!request.form) headers.Accept = 'application/json';
    if (body !== undefined) headers['Content-Type'] = 'application/json';
    if (request.token) headers.Authorization = `Bearer ${request.token}`;
    Object.assign(headers, request.headers);

    const { timeout, isSuperseded = () => false } = request;
    const ms = typeof timeout === 'number' ? timeout : timeout(body?.length ?? 0);
    return await withDeadline<RequestOutcome>(async (signal) => {
      const response = await fetch(request.url, {
        method: request.method ?? 'GET',
        headers,
        body: request.form ?? body,
        signal,
        // The APIs share a host, so Android would send one API's cookies to another.
        credentials: 'omit',
      });
      status = response.status;
      if (isSuperseded()) return { type: 'superseded' };
      if (request.onHeaders) await request.onHeaders(response.headers);
      const meta = { status: response.status, ok: response.ok };
      // 204 confirms a write, but a GET needs content.
      const isDone = response.status === 204 && (request.method ?? 'GET') !== 'GET';
      if (isDone) return { type: 'json', ...meta, json: { success: true } };
      const text = await response.text().catch(() => '');
      let json: unknown;
      try {
        json = JSON.parse(text);
      } catch {
        return { type: 'invalid', ...meta };
      }
      return isSuperseded() ? { type: 'superseded' } : { type: 'json', ...meta, json };
    }, ms);
  } catch (error) {
    if (request.isSuperseded?.()) return { type: 'superseded' };
    const { name, message } = error instanceof Error ? error : { name: '', message: '' };
    return name === 'TimeoutError'
      ? { type: 'timeout', status }
      : { type: 'failed', error: message || 'Network error' };
  }
}

/** Marks the result of a write without a usable response, for `isUnanswered`. */
export const markUnanswered = <Result extends object>(
  result: Result,
  outcome: RequestOutcome,
  method = 'GET',
): Result => (method !== 'GET' && !hasAnswer(outcome) ? { ...result, _unanswered: true } : result);

function hasAnswer(outcome: RequestOutcome) {
  const status = ('status' in outcome && outcome.status) || 0;
  // A 4xx is a response, even if a proxy sends it as HTML.
  if (status >= 400 && status < 500 && status !== 408) return true;
  if (outcome.type !== 'json' || outcome.json === null) return false;
  const isGateway = status === 408 || status === 502 || status === 504;
  return !isGateway || asRecord(outcome.json).success !== undefined;
}

export const idempotencyHeader = (key?: string) => (key ? { 'Idempotency-Key': key } : undefined);

/** Reports a failed request without its query string, which may hold names and search terms. */
export function reportRequestError(
  reporter: { screen: string; origin: string },
  message: string,
  { path, ...extra }: { path: string; method: string; [detail: string]: unknown },
) {
  reportError({
    source: 'api',
    ...reporter,
    message,
    extra: { path: diagnosticPath(path), ...extra },
  });
}
