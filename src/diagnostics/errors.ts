/**
 * The error reporter: reports are sanitized, deduplicated, persisted, and sent to the origin that
 * each one names.
 */
import { embeddedLaunch, installedVersion, osVersion, updateId } from '@/platform/appInfo';
import { deviceStorage } from '@/platform/deviceStorage';
import { keyValue } from '@/platform/store';
import { onUncaught } from '@/platform/uncaught';

import { newTimeId } from './ids';
import { createPersistedList } from './persistedList';
import { postEvents } from './post';
import { sanitizeDiagnostics, sanitizeText } from './sanitize';

/**
 * When the queue is full, the oldest reports are dropped first.
 */
const MAX_QUEUE = 150;
/**
 * Measured from the latest occurrence, not from the first.
 */
const DEDUPE_WINDOW_MS = 60_000;
const FLUSH_INTERVAL_MS = 15_000;
const SEND_TIMEOUT_MS = 10_000;

interface ErrorInput {
  source?: string;
  message?: unknown;
  stack?: unknown;
  screen?: string;
  extra?: object;
  /** The server that receives the report; defaults to `fallbackOrigin`. */
  origin?: string;
  fatal?: boolean;
  /** Queues every occurrence on its own. */
  noDedupe?: boolean;
}

/**
 * A report as it is stored and sent. `ts` stays at the first occurrence, while `count` and
 * `last_ts` move on with each merged repeat.
 */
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

/**
 * Copied into a report when it is made, so reports from before `initErrorReporter` keep these
 * blank values.
 */
const appInfo = {
  app_key: '',
  ccode: '',
  app_version: '',
  update_id: null as string | null,
  embedded_launch: null as boolean | null,
};
let fallbackOrigin = '';
let sessionId: string | null = null;
/**
 * Null while nobody is signed in; an `id` of null means a user was set without one.
 */
let user: { id: string | null } | null = null;

const queue = createPersistedList<'id', ErrorReport>(deviceStorage.errorQueue, 'id');
let loading: Promise<void> | null = null;
/**
 * The latest report for each key. It lives in memory only, so a repeat after a restart starts a
 * new report.
 */
const repeats = new Map<string, { id: string; count: number; at: number }>();

/**
 * May be called again to update the app details. The session id, the flush interval and the
 * handler for uncaught errors are set up by the first call only.
 */
export function initErrorReporter(app: {
  appKey?: string;
  ccode?: string;
  fallbackOrigin?: string;
}): void {
  // Has to be read before the next line assigns the session id.
  const isFirstInit = !sessionId;
  sessionId ??= newTimeId();
  appInfo.app_key = app.appKey ?? '';
  appInfo.ccode = app.ccode ?? '';
  appInfo.app_version = installedVersion;
  appInfo.update_id = updateId;
  appInfo.embedded_launch = embeddedLaunch;
  // An empty origin leaves the earlier one in place.
  fallbackOrigin = app.fallbackOrigin || fallbackOrigin;
  void load();
  if (!isFirstInit) return;
  setInterval(flushErrorReporter, FLUSH_INTERVAL_MS);
  onUncaught(({ error, kind }) => {
    // Any value can be thrown, so the message falls back to the value itself when it has no
    // `message`.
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

/**
 * Merges a repeat into its earlier report, or else builds a new report and queues it. A fatal one
 * is also stored synchronously and triggers an immediate save and flush. Input with neither
 * message nor stack is ignored.
 */
export function reportError(input: ErrorInput): void {
  try {
    if (!input.message && !input.stack) return;
    // Origin, stack and extra are not part of the key, so occurrences that differ only in those
    // are merged.
    const key = `${input.source}|${input.screen ?? ''}|${String(input.message ?? '').slice(0, 160)}`;
    if (!input.noDedupe && countRepeat(key)) return;
    const report = makeReport(input);
    trackRepeats(key, report.id);
    // The process is about to end, so this can't wait for the queue's pending writes.
    if (report.fatal) deviceStorage.fatalReport.writeNow(report);
    setReports([...queue.items(), report]);
    if (!report.fatal) return;
    void queue.saveNow();
    void flushErrorReporter();
  } catch {
    // Reporting an error must never throw another one.
  }
}

/**
 * Returns true if the occurrence was merged. Each repeat moves the window on, so errors at 0, 50
 * and 100 seconds share one report with a count of 3.
 */
function countRepeat(key: string): boolean {
  const repeat = repeats.get(key);
  const now = Date.now();
  if (!repeat || now - repeat.at >= DEDUPE_WINDOW_MS) return false;
  repeat.count += 1;
  repeat.at = now;
  const last_ts = new Date(now).toISOString();
  // The report is replaced by a copy instead of being changed in place: the queue compares entries
  // by identity and would skip the save.
  setReports(
    queue
      .items()
      .map((report) =>
        report.id === repeat.id ? { ...report, count: repeat.count, last_ts } : report,
      ),
  );
  return true;
}

function trackRepeats(key: string, id: string) {
  const now = Date.now();
  // Expired keys are removed here, so the map doesn't grow with every distinct message.
  for (const [otherKey, { at }] of repeats)
    if (now - at > DEDUPE_WINDOW_MS) repeats.delete(otherKey);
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
    ...(input.extra ? { extra: sanitizeExtra(input.extra) } : null),
    ...appInfo,
    platform: 'android',
    os_version: osVersion,
    session_id: sessionId,
    user_email: null,
    user_id: user?.id ?? null,
    origin: input.origin || fallbackOrigin,
  };
}

/**
 * Returns a plain copy, detached from the caller's object. Extras over 2000 serialized characters,
 * or ones that fail to serialize, become a short note so that the rest of the report survives.
 */
function sanitizeExtra(extra: object): unknown {
  try {
    const text = JSON.stringify(sanitizeDiagnostics(extra));
    return text.length <= 2000 ? JSON.parse(text) : { note: 'extra dropped — too large' };
  } catch {
    return { note: 'extra was not serialisable' };
  }
}

/**
 * Callers share one promise, so storage is read once per run.
 */
const load = () => (loading ??= readQueue());

async function readQueue() {
  await keyValue.removeItem('qv_error_queue_v1').catch(() => {});
  const fatal = (await deviceStorage.fatalReport.read()) as ErrorReport | null;
  await queue.load();
  // The process may have lived long enough to save the queue too, in which case the fatal report
  // is already in it.
  const isQueued = queue.items().some(({ id }) => id === fatal?.id);
  setReports(fatal?.id && !isQueued ? [...queue.items(), fatal] : queue.items());
  // The separate copy is removed only after the queue holding the report has been saved, so the
  // process can end in between without losing it.
  if (fatal) await queue.saveNow().then(deviceStorage.fatalReport.remove);
}

function setReports(reports: readonly ErrorReport[]) {
  queue.set(reports.slice(-MAX_QUEUE));
}

/**
 * Keeps the interval and a fatal report from sending the same entries in parallel.
 */
let flushing = false;

/** Sends the queued reports, one origin at a time; rejected ones stay queued. */
export async function flushErrorReporter(): Promise<void> {
  if (flushing) return;
  flushing = true;
  try {
    await load();
    for (const origin of new Set(queue.items().map((report) => report.origin))) {
      // Filtered anew for each origin, because the queue can change while an earlier origin's
      // request is awaited.
      const reports = queue.items().filter((report) => report.origin === origin);
      if (!origin || !reports.length) continue;
      const status = await postEvents(`${origin}/api/client-errors`, reports, {
        timeout: SEND_TIMEOUT_MS,
      });
      // Covers status 0 as well, which stands for a network error or timeout.
      if (status < 200 || status > 299) continue;
      const sent = new Set(reports.map((report) => report.id));
      // Removes by id from the current queue: if a and b were sent and c arrived meanwhile, c
      // stays.
      setReports(queue.items().filter((report) => !sent.has(report.id)));
      await queue.saveNow();
      // Otherwise the next start would load the stored copy and send it again.
      if (reports.some(({ fatal }) => fatal)) await deviceStorage.fatalReport.remove();
    }
  } finally {
    flushing = false;
  }
}

/** Clears the queue on a user change, so reports are never attributed to the next user. */
export function setErrorReporterUser(
  next: { email?: string | null; id?: string | number | null } | null,
): void {
  // Numbers become strings, so 7 and '7' match; only null and undefined count as no id.
  const id = next?.id == null ? null : String(next.id);
  // Signing in when no user was set keeps the queue, so reports made before the sign-in are still
  // sent.
  if (!next || (user && user.id !== id)) {
    void queue.clear();
    void deviceStorage.fatalReport.remove();
    repeats.clear();
  }
  user = next && { id };
}

/**
 * Until the queue has loaded, this counts only the reports made in this run.
 */
export const pendingErrorCount = (): number => queue.items().length;
