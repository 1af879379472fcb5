/*
 * Runs the error reporter against stubbed storage and servers, with fake timers in place of real
 * waiting. Tests begin with `start`, which restarts the app with the given storage contents before
 * importing the reporter. `settle` then lets pending saves and loads finish, and the results are
 * read back from storage with `persisted` or from the stubbed requests with `messages`. Changing
 * `servers.status` during a test decides whether the reporter keeps or removes what it sent.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { restartApp, readStored, stubServers } from '@test/diagnostics';

import type { ErrorReport } from './errors';

const QUEUE = 'qv_error_queue_v2';
const ORIGIN = 'https://shop.test';
const START = { appKey: 'quenza-customer', ccode: 'QZ', fallbackOrigin: ORIGIN };
const stored = (...ids: string[]) => ({
  [QUEUE]: JSON.stringify(ids.map((id) => ({ id, message: id, count: 1, origin: ORIGIN }))),
});

let servers: ReturnType<typeof stubServers>;
beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 });
  servers = stubServers();
});
afterEach(() => vi.useRealTimers());

/**
 * The import is dynamic because the reporter keeps its queue, session and user in module
 * variables, so it has to be loaded after the restart.
 */
async function start(storage?: Record<string, string>) {
  restartApp(storage);
  return import('./errors');
}
/**
 * Ten milliseconds cover the queue's zero-delay save timer and stay far below the 15-second flush
 * interval, so settling doesn't trigger a periodic send.
 */
const settle = () => vi.advanceTimersByTimeAsync(10);
const persisted = () => readStored(QUEUE) as ErrorReport[] | null;
const messages = () => servers.sent.map(({ events }) => events.map((event) => event.message));

it('merges persisted reports with those made before they loaded', async () => {
  const { reportError, initErrorReporter, flushErrorReporter } = await start(stored('a', 'b'));
  reportError({ message: 'early', origin: ORIGIN });
  await settle();
  // Still the two stored reports: the queue writes nothing until it has loaded, and
  // `initErrorReporter` is what starts the load here.
  expect(persisted()).toHaveLength(2);
  initErrorReporter(START);
  await settle();
  expect(persisted()?.map((report) => report.message)).toEqual(['a', 'b', 'early']);

  await flushErrorReporter();
  // The second flush finds an empty queue, so it adds no request.
  await flushErrorReporter();
  expect(messages()).toEqual([['a', 'b', 'early']]);
  expect(persisted()).toBeNull();
});

it.each([
  ['truncated', '[{"id":"a"'],
  ['not a list', '{"id":"a"}'],
  ['partly unreadable', '[null,5,{"message":"no id"}]'],
])('keeps new reports when the persisted queue is %s', async (_, text) => {
  const { reportError, initErrorReporter, pendingErrorCount } = await start({ [QUEUE]: text });
  reportError({ message: 'early' });
  initErrorReporter(START);
  await settle();
  expect(pendingErrorCount()).toBe(1);
});

it('sends a fatal error after the restart, once', async () => {
  let errors = await start();
  servers.status = () => 0;
  errors.initErrorReporter(START);
  await settle();
  // A fatal report is written synchronously, so it can be read back at once, without letting
  // timers or promises run.
  errors.reportError({ message: 'the end', fatal: true });
  // The storage as it would be if the process ended now.
  const report = JSON.stringify(readStored('qv_fatal_report'));
  servers.status = () => 200;
  servers.sent.length = 0;
  // Only the fatal entry is carried over, not the queue, so the report has to come back through
  // the fatal entry that is read during loading.
  errors = await start({ qv_fatal_report: report });
  errors.initErrorReporter(START);
  await errors.flushErrorReporter();
  await errors.flushErrorReporter();
  expect(messages()).toEqual([['the end']]);
  expect(readStored('qv_fatal_report')).toBeNull();
});

it('counts repeats within a minute of each other as one report', async () => {
  const { reportError, initErrorReporter } = await start();
  servers.status = () => 0;
  initErrorReporter(START);
  // The window restarts with every repeat: occurrences 50 seconds apart stay one report, although
  // the five of them span 200 seconds.
  for (let i = 0; i < 5; i += 1) {
    reportError({ source: 'api', message: 'No answer' });
    await vi.advanceTimersByTimeAsync(50_000);
  }
  expect(persisted()).toMatchObject([{ count: 5, source: 'api' }]);
  // Together with the loop's last 50 seconds this makes 70 since the latest repeat, so the next
  // occurrence starts a new report.
  await vi.advanceTimersByTimeAsync(20_000);
  reportError({ source: 'api', message: 'No answer' });
  reportError({ source: 'debug:api', message: 'x', noDedupe: true });
  reportError({ source: 'debug:api', message: 'x', noDedupe: true });
  // Has neither a message nor a stack, so it is ignored and adds no fifth entry below.
  reportError({ source: 'api' });
  await settle();
  expect(persisted()?.map((report) => report.count)).toEqual([5, 1, 1, 1]);
});

it('sends each server its own reports, and keeps what was not accepted', async () => {
  const { reportError, initErrorReporter, flushErrorReporter } = await start();
  // Made before a fallback origin is known, so its origin stays empty: it remains in the queue but
  // is not sent.
  reportError({ message: 'for nobody' });
  initErrorReporter(START);
  reportError({ message: 'one' });
  reportError({ message: 'two', origin: 'https://staff.test' });
  servers.status = (address) => (address.startsWith(ORIGIN) ? 500 : 200);
  await flushErrorReporter();
  expect(messages()).toEqual([['one'], ['two']]);
  expect(persisted()?.map((report) => report.message)).toEqual(['for nobody', 'one']);
  servers.status = () => 200;
  // Reaches the periodic flush, which retries the report that was answered with status 500.
  await vi.advanceTimersByTimeAsync(15_000);
  expect(messages()[2]).toEqual(['one']);
  expect(servers.sent[2]).toMatchObject({ url: `${ORIGIN}/api/client-errors`, token: null });
});

it('redacts secrets and email addresses', async () => {
  const { reportError, initErrorReporter, setErrorReporterUser } = await start();
  initErrorReporter(START);
  setErrorReporterUser({ id: 7, email: 'mia@jewels.test' });
  reportError({
    message: 'Refused mia@jewels.test',
    extra: { password: 'rubies', path: '/a?token=SAPPHIRE' },
  });
  reportError({
    message: 'big',
    extra: Object.fromEntries(Array.from('abcdef', (k) => [k, 'x'.repeat(500)])),
  });
  await settle();
  const [report, big] = persisted() ?? [];
  expect(report).toMatchObject({ user_id: '7', user_email: null, app_key: START.appKey });
  expect(big?.extra).toEqual({ note: 'extra dropped — too large' });
  expect(JSON.stringify(report)).not.toMatch(/rubies|SAPPHIRE|mia@/);
});

// Ids are compared as strings, so 7 and '7' are the same user and the report stays.
it.each([
  ['signing out', null, 0],
  ['another user', { id: 8 }, 0],
  ['the same user', { id: '7' }, 1],
])('clears the queue only when the user changes: %s', async (_, next, remaining) => {
  const { reportError, initErrorReporter, setErrorReporterUser } = await start();
  initErrorReporter(START);
  setErrorReporterUser({ id: 7 });
  reportError({ message: 'a' });
  setErrorReporterUser(next);
  await settle();
  expect(persisted() ?? []).toHaveLength(remaining);
});

it('discards persisted reports on a sign-out before they loaded', async () => {
  const { initErrorReporter, setErrorReporterUser, pendingErrorCount } = await start(stored('a'));
  initErrorReporter(START);
  // Signing out clears the queue even though no user was set, and marks the entries still in
  // storage to be discarded when the load reaches them.
  setErrorReporterUser(null);
  await settle();
  expect([pendingErrorCount(), persisted()]).toEqual([0, null]);
});
