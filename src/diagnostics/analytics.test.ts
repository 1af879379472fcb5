import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { newRun, onPhone, stubServers } from '@test/diagnostics';

import type { AnalyticsEvent } from './events';

const SITE = 'https://portal.test';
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
  newRun(storage);
  const analytics = await import('./analytics');
  analytics.connectAnalytics({ token: () => token, origin: () => SITE });
  analytics.startTracking();
  return analytics;
}
/** Until the tracker is there; before the first regular flush. */
async function started() {
  await vi.advanceTimersByTimeAsync(1000);
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(500);
}
const flush = () => vi.advanceTimersByTimeAsync(15_000);
const waiting = () => (onPhone('act_queue_v1') ?? []) as AnalyticsEvent[];
const sent = () => servers.sent.flatMap(({ events }) => events) as unknown as AnalyticsEvent[];
const names = (events: AnalyticsEvent[]) => events.map((event) => event.name);

describe('without consent', () => {
  it.each([undefined, 'denied'])(
    '%s: nothing is recorded, and what was kept goes',
    async (choice) => {
      const left = JSON.stringify([{ event_id: 'old', ts: Date.now() }]);
      const { track, trackScreen, getConsent } = await start({
        ...(choice && { act_consent: choice }),
        act_queue_v1: left,
      });
      trackScreen('Main', { tab: 'home' });
      await started();
      expect(track('product.view', { product_id: 1 })).toBeNull();
      await flush();
      expect([sent(), waiting(), await getConsent()]).toEqual([[], [], false]);
    },
  );

  it('taking consent back removes every trace', async () => {
    const { setConsent, trackScreen, track } = await start();
    trackScreen('Search');
    await started();
    await setConsent(false);
    await vi.advanceTimersByTimeAsync(500);
    expect(track('product.view')).toBeNull();
    for (const name of ['act_anon', 'act_sess', 'act_queue_v1']) {
      expect(globalThis.__device.read(name)).toBeNull();
    }
    await Promise.all([setConsent(true), setConsent(false)]);
    expect(track('product.view')).toBeNull();
    await setConsent(true);
    expect(track('product.view')).not.toBeNull();
    expect(globalThis.__device.read('act_anon')).not.toBe('someone');
  });
});

it('records the pages, also those that came up before the tracker', async () => {
  const { track, trackScreen } = await start();
  trackScreen('Splash');
  trackScreen('Main', { tab: 'home' });
  await started();
  trackScreen('Main', { tab: 'home' });
  trackScreen('Main', { tab: 'shop' });
  trackScreen('Tasks');
  expect(track('product.view')).toBeNull();
  await vi.advanceTimersByTimeAsync(500);
  const views = waiting().filter((event) => event.name === 'page.view');
  expect(names(waiting())[0]).toBe('session.start');
  expect(views.map((event) => [event.route, event.props])).toEqual([
    ['Main/home', { source: 'landing', title_key: 'Main' }],
    ['Main/shop', { source: 'spa', title_key: 'Main', prev_route: 'Main/home' }],
  ]);
  expect(waiting()[0]).toMatchObject({ v: 2, consent: 'granted', anonymous_id: 'someone' });

  await flush();
  expect(servers.sent[0]?.address).toBe(`${SITE}/api/activity/collect?ccode=VELMORA`);
  expect(waiting()).toEqual([]);
});

it('counts a piece once for every list and view', async () => {
  const { trackScreen, whenReady } = await start();
  const look = (...ids: number[]) =>
    whenReady((tracker) =>
      tracker.recordSeen(
        'shop',
        ids.map((id, index) => ({ id, index })),
      ),
    );
  trackScreen('Search');
  await started();
  look(5, 6);
  look(5);
  trackScreen('Stock');
  look(5);
  await flush();
  const seen = sent().filter((event) => event.name === 'product.impression');
  expect(seen.map((event) => [event.product_id, event.props])).toEqual([
    ['5', { list: 'shop', position: 1 }],
    ['6', { list: 'shop', position: 2 }],
    ['5', { list: 'shop', position: 1 }],
  ]);
});

describe('the account', () => {
  it('is not taken for gone while its credential hasn’t been read', async () => {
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
    expect(names(sent())).toEqual(['session.start', 'page.view']);
    expect(servers.sent[0]?.token).toBe(token);
  });

  it('signs out with what it has done, in its own name', async () => {
    const { accountChanged, trackScreen, track } = await start();
    token = 'mia’s';
    accountChanged();
    trackScreen('Search');
    await started();
    token = null;
    accountChanged();
    await vi.advanceTimersByTimeAsync(0);
    expect(servers.sent).toMatchObject([{ token: 'mia’s' }]);
    expect(names(sent())).toEqual(['session.start', 'page.view', 'auth.logout']);
    track('chat.open');
    await flush();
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
  await vi.advanceTimersByTimeAsync(40 * 60_000);
  globalThis.__device.emit('app', 'foreground');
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

it.each([
  [400, 0],
  [503, 2],
  [0, 2],
])('after an answer %i, %i events wait for another try', async (status, left) => {
  servers.status = () => status;
  const { trackScreen } = await start();
  trackScreen('Search');
  await started();
  await flush();
  expect(waiting()).toHaveLength(left);
});
