/*
 * Drives analytics through consent, screen changes, sign-in and pauses on a faked clock, then
 * compares what reached the stubbed servers with what is still in the persisted queue. `start`
 * fills the device's storage, imports the module and connects it to the shared `token` variable,
 * which tests change to sign in or out. The tracker loads lazily, so most tests call `started`
 * before they rely on it, and `flush` to let the periodic sending happen.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { restartApp, readStored, stubServers } from '@test/diagnostics';

import type { AnalyticsEvent } from './events';

const SITE = 'https://portal.test';
/**
 * The default storage: consent has been given and an anonymous id exists, so tests that aren't
 * about consent record from the start.
 */
const GRANTED = { act_consent: 'granted', act_anon: 'someone' };

let servers: ReturnType<typeof stubServers>;
let token: string | null = null;
beforeEach(() => {
  vi.useFakeTimers({ now: 1_800_000_000_000 });
  servers = stubServers();
  token = null;
});
afterEach(() => vi.useRealTimers());

async function start(storage: Record<string, string> = GRANTED) {
  // The storage must be filled before the import and `startTracking`, which then find the saved
  // consent.
  restartApp(storage);
  const analytics = await import('./analytics');
  analytics.connectAnalytics({ token: () => token, origin: () => SITE });
  analytics.startTracking();
  return analytics;
}
/** Waits until the tracker has loaded, but not until the first periodic flush. */
async function started() {
  await vi.advanceTimersByTimeAsync(1000);
  // Loading a module isn't driven by the faked clock, so it is awaited separately between the two
  // advances.
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(500);
}
const flush = () => vi.advanceTimersByTimeAsync(15_000);
/**
 * Reads the device's storage, not the tracker's memory; a deleted queue counts as empty.
 */
const queued = () => (readStored('act_queue_v1') ?? []) as AnalyticsEvent[];
const sent = () => servers.sent.flatMap(({ events }) => events) as unknown as AnalyticsEvent[];
const names = (events: AnalyticsEvent[]) => events.map((event) => event.name);

describe('without consent', () => {
  it.each([undefined, 'denied'])(
    '%s: records nothing and deletes the persisted queue',
    async (consent) => {
      // Dated now, so that its age can't be the reason why it disappears.
      const remaining = JSON.stringify([{ event_id: 'old', ts: Date.now() }]);
      const { track, trackScreen, getConsent } = await start({
        ...(consent && { act_consent: consent }),
        act_queue_v1: remaining,
      });
      trackScreen('Main', { tab: 'home' });
      await started();
      expect(track('product.view', { product_id: 1 })).toBeNull();
      await flush();
      expect([sent(), queued(), await getConsent()]).toEqual([[], [], false]);
    },
  );

  it('granting it sends nothing from before', async () => {
    // The empty storage replaces `GRANTED`, so consent is still undecided when the first two calls
    // are made.
    const { setConsent, trackScreen, track } = await start({});
    trackScreen('Search');
    track('product.view', { product_id: 1 });
    await setConsent(true);
    await flush();
    expect(names(sent())).toEqual(['session.start', 'consent.update']);
  });

  it('revoking consent deletes all analytics data', async () => {
    const { setConsent, trackScreen, track } = await start();
    trackScreen('Search');
    await started();
    await setConsent(false);
    await vi.advanceTimersByTimeAsync(500);
    expect(track('product.view')).toBeNull();
    for (const name of ['act_anon', 'act_sess', 'act_queue_v1']) {
      expect(globalThis.__device.read(name)).toBeNull();
    }
    // With overlapping changes the last call must win, whichever finishes first.
    await Promise.all([setConsent(true), setConsent(false)]);
    expect(track('product.view')).toBeNull();
    await setConsent(true);
    expect(track('product.view')).not.toBeNull();
    // A new grant must not bring back the id from before the withdrawal.
    expect(globalThis.__device.read('act_anon')).not.toBe('someone');
  });
});

it('leaving the app in its first second ends the session', async () => {
  await start();
  // Shorter than the second that `started` waits for the tracker, yet these 700 ms must appear in
  // `active_ms`.
  await vi.advanceTimersByTimeAsync(700);
  globalThis.__device.emit('app', 'background');
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(100);
  expect(sent().at(-1)).toMatchObject({ name: 'session.end', props: { active_ms: 700 } });
});

it('records screen views, including those before the tracker loaded', async () => {
  const { track, trackScreen } = await start();
  trackScreen('Splash');
  trackScreen('Main', { tab: 'home' });
  await started();
  // The same route again adds no second view.
  trackScreen('Main', { tab: 'home' });
  trackScreen('Main', { tab: 'shop' });
  trackScreen('Tasks');
  // `Tasks` is not tracked, and while it is open other events are refused too.
  expect(track('product.view')).toBeNull();
  await vi.advanceTimersByTimeAsync(500);
  const views = queued().filter((event) => event.name === 'page.view');
  expect(names(queued())[0]).toBe('session.start');
  // `Splash` and `Tasks` leave no view. The first recorded view has no `prev_route`, and the
  // second names the route before it.
  expect(views.map((event) => [event.route, event.props])).toEqual([
    ['Main/home', { source: 'landing', title_key: 'Main' }],
    ['Main/shop', { source: 'spa', title_key: 'Main', prev_route: 'Main/home' }],
  ]);
  expect(queued()[0]).toMatchObject({ v: 2, consent: 'granted', anonymous_id: 'someone' });

  await flush();
  expect(servers.sent[0]?.url).toBe(`${SITE}/api/activity/collect?ccode=VELMORA`);
  expect(queued()).toEqual([]);
});

it('counts a piece once for every list and view', async () => {
  const { trackScreen, whenReady } = await start();
  // `whenReady` hands over the tracker once it has loaded. The index counts from 0 but the
  // reported position from 1, so the first piece has position 1.
  const see = (...ids: number[]) =>
    whenReady((tracker) =>
      tracker.recordImpressions(
        'shop',
        ids.map((id, index) => ({ id, index })),
      ),
    );
  trackScreen('Search');
  await started();
  see(5, 6);
  // Piece 5 was already counted in this view. Opening `Stock` begins another, so it counts once
  // more: four sightings give three events.
  see(5);
  trackScreen('Stock');
  see(5);
  await flush();
  const seen = sent().filter((event) => event.name === 'product.impression');
  expect(seen.map((event) => [event.product_id, event.props])).toEqual([
    ['5', { list: 'shop', position: 1 }],
    ['6', { list: 'shop', position: 2 }],
    ['5', { list: 'shop', position: 1 }],
  ]);
});

describe('the account', () => {
  it('is not treated as signed out before the token has loaded', async () => {
    // The stored hash marks the account that was last signed in, while `token` is still null as
    // during a normal start.
    const { accountHash } = await import('./events');
    const { accountChanged, trackScreen } = await start({
      ...GRANTED,
      act_acct: accountHash('mia’s'),
    });
    trackScreen('Search');
    await started();
    token = 'mia’s';
    accountChanged();
    await flush();
    // The token matches the stored hash, so its arrival causes neither a logout event nor a second
    // session.
    expect(names(sent())).toEqual(['session.start', 'page.view']);
    expect(servers.sent[0]?.token).toBe(token);
  });

  it('flushes its events with its own token on sign-out', async () => {
    const { accountChanged, trackScreen, track } = await start();
    token = 'mia’s';
    accountChanged();
    trackScreen('Search');
    await started();
    token = null;
    accountChanged();
    // Advancing by 0 ms shows that signing out sends at once instead of waiting for the periodic
    // flush.
    await vi.advanceTimersByTimeAsync(0);
    // `token` is already null here, so the tracker must have kept the old one for this request.
    expect(servers.sent).toMatchObject([{ token: 'mia’s' }]);
    expect(names(sent())).toEqual(['session.start', 'page.view', 'auth.logout']);
    track('chat.open');
    await flush();
    // The first three events belong to the signed-out session; the next event opens a new one.
    expect(names(sent()).slice(3)).toEqual(['session.start', 'chat.open']);
    expect(new Set(sent().map((event) => event.session_id)).size).toBe(2);
  });
});

it('counts the time in the foreground, and starts a new session after a long pause', async () => {
  const { trackScreen, searchExecuted } = await start();
  trackScreen('Search');
  await started();
  await vi.advanceTimersByTimeAsync(45_000);
  globalThis.__device.emit('app', 'background');
  // Forty minutes in the background must add no heartbeat and are long enough to end the session.
  await vi.advanceTimersByTimeAsync(40 * 60_000);
  globalThis.__device.emit('app', 'foreground');
  // Returns the search's correlation id, which the recorded event must carry.
  const search = searchExecuted('ring', { resultCount: 0 });
  await flush();
  const active = sent().filter((event) => /heartbeat|end/.test(event.name));
  expect(active.map((event) => event.name)).toEqual(['session.heartbeat', 'session.end']);
  const last = sent().slice(-2);
  expect(names(last)).toEqual(['session.start', 'search.executed']);
  expect(last[1]).toMatchObject({
    correlation_id: search,
    props: { query: 'ring', trigger: 'submit', result_count: 0, zero_result: true },
  });
});

// The two events are `session.start` and `page.view`. A 400 drops them, as the same request would
// be refused again; 503 and 0 keep them.
it.each([
  [400, 0],
  [503, 2],
  [0, 2],
])('after status %i, %i events stay queued for a retry', async (status, remaining) => {
  servers.status = () => status;
  const { trackScreen } = await start();
  trackScreen('Search');
  await started();
  await flush();
  expect(queued()).toHaveLength(remaining);
});
