/**
 * What went wrong on the device: cleaned, repeats counted, kept over a restart and sent to the
 * server that each report names.
 */
import { embeddedLaunch, installedVersion, osVersion, updateId } from '@/platform/appInfo';
import { deviceStorage } from '@/platform/deviceStorage';
import { keyValue } from '@/platform/store';
import { onUncaught } from '@/platform/uncaught';

import { sanitizeDiagnostics, sanitizeText } from './clean';
import { newTimeId } from './ids';
import { postEvents } from './post';
import { createStoredList } from './storedList';

const QUEUE_LIMIT = 150;
const REPEAT_WINDOW = 60_000;
const FLUSH_EVERY = 15_000;
const SEND_LIMIT = 10_000;

export interface ErrorInput {
  source?: string;
  message?: unknown;
  stack?: unknown;
  screen?: string;
  extra?: object;
  /** The server that receives the report; else the one given at the start. */
  origin?: string;
  fatal?: boolean;
  /** Queues every occurrence on its own. */
  noDedupe?: boolean;
}

export interface ErrorReport {
  id: string;
  ts: string;
  last_ts: string;
  count: number;
  source: string;
  fatal: boolean;
  message: string;
  stack: string;
  screen: string;
  extra?: unknown;
  app_key: string;
  ccode: string;
  app_version: string;
  update_id: string | null;
  embedded_launch: boolean | null;
  platform: 'android';
  os_version: string;
  session_id: string | null;
  user_email: null;
  user_id: string | null;
  origin: string;
}

const start = {
  app_key: '',
  ccode: '',
  app_version: '',
  update_id: null as string | null,
  embedded_launch: null as boolean | null,
};
let fallbackOrigin = '';
let sessionId: string | null = null;
let user: { id: string | null } | null = null;

const queue = createStoredList<'id', ErrorReport>(deviceStorage.errorQueue, 'id');
let loading: Promise<void> | null = null;
const repeats = new Map<string, { id: string; count: number; at: number }>();

export function initErrorReporter(app: {
  appKey?: string;
  ccode?: string;
  fallbackOrigin?: string;
}): void {
  const first = !sessionId;
  sessionId ??= newTimeId();
  start.app_key = app.appKey ?? '';
  start.ccode = app.ccode ?? '';
  start.app_version = installedVersion;
  start.update_id = updateId;
  start.embedded_launch = embeddedLaunch;
  fallbackOrigin = app.fallbackOrigin || fallbackOrigin;
  void load();
  if (!first) return;
  setInterval(flushErrorReporter, FLUSH_EVERY);
  onUncaught(({ error, kind }) => {
    const thrown = error as Partial<Error> | null | undefined;
    reportError({
      source: { fatal: 'js_fatal', error: 'js_error', rejection: 'promise_rejection' }[kind],
      message: thrown?.message || error,
      stack: thrown?.stack,
      screen: 'global',
      fatal: kind === 'fatal',
    });
  });
}

export function reportError(input: ErrorInput): void {
  try {
    if (!input.message && !input.stack) return;
    const key = `${input.source}|${input.screen ?? ''}|${String(input.message ?? '').slice(0, 160)}`;
    if (!input.noDedupe && countRepeat(key)) return;
    const report = makeReport(input);
    remember(key, report.id);
    keep([...queue.entries(), report]);
    if (!report.fatal) return;
    // The app may be gone in a moment.
    void queue.saveNow();
    void flushErrorReporter();
  } catch {
    // A report that can't be made must not become a second error.
  }
}

function countRepeat(key: string): boolean {
  const repeat = repeats.get(key);
  const now = Date.now();
  if (!repeat || now - repeat.at >= REPEAT_WINDOW) return false;
  repeat.count += 1;
  repeat.at = now;
  const last_ts = new Date(now).toISOString();
  keep(
    queue
      .entries()
      .map((report) =>
        report.id === repeat.id ? { ...report, count: repeat.count, last_ts } : report,
      ),
  );
  return true;
}

function remember(key: string, id: string) {
  const now = Date.now();
  for (const [known, { at }] of repeats) if (now - at > REPEAT_WINDOW) repeats.delete(known);
  repeats.set(key, { id, count: 1, at: now });
}

function makeReport(input: ErrorInput): ErrorReport {
  const now = new Date().toISOString();
  return {
    id: newTimeId(),
    ts: now,
    last_ts: now,
    count: 1,
    source: input.source || 'manual',
    fatal: input.fatal === true,
    message: sanitizeText(input.message).slice(0, 1000),
    stack: sanitizeText(input.stack).slice(0, 4000),
    screen: input.screen ?? '',
    ...(input.extra ? { extra: cleanExtra(input.extra) } : null),
    ...start,
    platform: 'android',
    os_version: osVersion,
    session_id: sessionId,
    user_email: null,
    user_id: user?.id ?? null,
    origin: input.origin || fallbackOrigin,
  };
}

function cleanExtra(extra: object): unknown {
  try {
    const text = JSON.stringify(sanitizeDiagnostics(extra));
    return text.length <= 2000 ? JSON.parse(text) : { note: 'extra dropped — too large' };
  } catch {
    return { note: 'extra was not serialisable' };
  }
}

const load = () => (loading ??= readQueue());

async function readQueue() {
  await keyValue.removeItem('qv_error_queue_v1').catch(() => {});
  await queue.load();
  keep(queue.entries());
}

function keep(reports: readonly ErrorReport[]) {
  queue.set(reports.slice(-QUEUE_LIMIT));
}

let flushing = false;

/** Sends what waits, one server after the other; what wasn't accepted stays for the next time. */
export async function flushErrorReporter(): Promise<void> {
  if (flushing) return;
  flushing = true;
  try {
    await load();
    for (const origin of new Set(queue.entries().map((report) => report.origin))) {
      const reports = queue.entries().filter((report) => report.origin === origin);
      if (!origin || !reports.length) continue;
      const status = await postEvents(`${origin}/api/client-errors`, reports, {
        limit: SEND_LIMIT,
      });
      if (status < 200 || status > 299) continue;
      const sent = new Set(reports.map((report) => report.id));
      keep(queue.entries().filter((report) => !sent.has(report.id)));
      await queue.saveNow();
    }
  } finally {
    flushing = false;
  }
}

/** Somebody else's reports never leave in the name of the next user. */
export function setErrorReporterUser(
  next: { email?: string | null; id?: string | number | null } | null,
): void {
  const id = next?.id == null ? null : String(next.id);
  if (!next || (user && user.id !== id)) {
    void queue.clear();
    repeats.clear();
  }
  user = next && { id };
}

export const pendingErrorCount = (): number => queue.entries().length;
