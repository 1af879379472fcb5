/** The one road to every server: JSON there, JSON back, a deadline, and never an exception. */
import { diagnosticPath } from '@/diagnostics/clean';
import { reportError } from '@/diagnostics/errors';

import { withDeadline } from './deadline';

export interface Call {
  url: string;
  method?: string;
  /** Sent as JSON when it is given at all. */
  body?: unknown;
  credential?: string | null;
  /** Laid over the headers that follow from the rest. */
  headers?: Readonly<Record<string, string>>;
  /** In ms, for the whole exchange; or a rule for the length of the JSON text. */
  timeout: number | ((length: number) => number);
  /** Whether the session that sent the call is over. Asked when an answer comes and when it is read. */
  outdated?: () => boolean;
}

export type Outcome =
  | { end: 'answer'; status: number; ok: boolean; json: unknown }
  /** An answer without JSON: a gateway's page, nothing at all, or half a record. */
  | { end: 'garbled'; status: number; ok: boolean }
  | { end: 'outdated' }
  /** With a status when the answer had begun. */
  | { end: 'timeout'; status?: number }
  | { end: 'failed'; error: string };

export async function exchange(call: Call): Promise<Outcome> {
  let status: number | undefined;
  try {
    const body = call.body === undefined ? undefined : JSON.stringify(call.body);
    const headers: Record<string, string> = { Accept: 'application/json' };
    if (body !== undefined) headers['Content-Type'] = 'application/json';
    if (call.credential) headers.Authorization = `Bearer ${call.credential}`;
    Object.assign(headers, call.headers);

    const { timeout, outdated = () => false } = call;
    const ms = typeof timeout === 'number' ? timeout : timeout(body?.length ?? 0);
    return await withDeadline<Outcome>(async (signal) => {
      const answer = await fetch(call.url, {
        method: call.method ?? 'GET',
        headers,
        body,
        signal,
        // All families share a host, and phones would send one the cookies of another.
        credentials: 'omit',
      });
      status = answer.status;
      if (outdated()) return { end: 'outdated' };
      const about = { status: answer.status, ok: answer.ok };
      const text = await answer.text().catch(() => '');
      let json: unknown;
      try {
        json = JSON.parse(text);
      } catch {
        return { end: 'garbled', ...about };
      }
      return outdated() ? { end: 'outdated' } : { end: 'answer', ...about, json };
    }, ms);
  } catch (error) {
    const { name, message } = error instanceof Error ? error : { name: '', message: '' };
    return name === 'TimeoutError'
      ? { end: 'timeout', status }
      : { end: 'failed', error: message || 'Network error' };
  }
}

/** Reports a call that went wrong, without its query, which holds names and search words. */
export function reportCall(
  from: { screen: string; origin: string },
  message: string,
  { path, ...extra }: { path: string; method: string; [detail: string]: unknown },
) {
  reportError({ source: 'api', ...from, message, extra: { path: diagnosticPath(path), ...extra } });
}
