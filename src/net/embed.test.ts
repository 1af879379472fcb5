/*
 * Checks which parent pages the embed code accepts and how it obtains a token from one. The app's
 * details are mocked before the module loads, and `frame` swaps in a fake `window` that the code
 * reads at each call, so a test must call `frame` first. The token tests also run on fake timers,
 * and play the parent by dispatching message events on that window.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

vi.mock('@/platform/appInfo', () => ({
  packageId: 'com.quenza.customer',
  pageOrigin: () => '',
  buildExtra: {
    embed: '1',
    servers: {
      QUENZA_SERVER_ROOT: 'https://staff.test',
      QUENZA_ERP_ALT_HOST: 'office.test',
      HALCYRA_SERVER_ROOT: 'https://elsewhere.test',
    },
  },
}));
/**
 * This copy keeps the settings mocked above; the test that needs other settings resets the modules
 * and imports its own.
 */
const { getEmbedContext, waitEmbedToken } = await import('./embed');

const PAGE = 'https://app.test/';
/**
 * One shared object, because the code compares a message's `source` with `window.parent` by
 * identity.
 */
const parent = { postMessage: vi.fn() };
let page: EventTarget;

/** Stubs `window` as an iframe whose parent is at `referrer`. */
function frame(url: string, referrer = '') {
  // A real EventTarget lets listeners be added, removed and triggered. The URL standing in for
  // `location` has no `ancestorOrigins`, so an empty referrer leaves the parent unknown.
  page = Object.assign(new EventTarget(), {
    parent,
    location: new URL(url),
    document: { referrer },
  });
  vi.stubGlobal('window', page);
}
const withErpBase = (base: string) => `${PAGE}?erpBase=${encodeURIComponent(base)}`;

describe('getEmbedContext', () => {
  const staff = {
    parentOrigin: 'https://staff.test',
    erpOrigin: 'https://staff.test',
    local: false,
  };
  // Trusted through `QUENZA_ERP_ALT_HOST`, which is a bare host name rather than a URL.
  const office = {
    parentOrigin: 'https://office.test',
    erpOrigin: 'https://office.test',
    local: false,
  };
  const here = { parentOrigin: 'http://localhost:8000', erpOrigin: null, local: true };

  // Rows hold the expected context, page URL and referrer. A trusted base fails if the referrer
  // names another origin, and a matching pair fails if its host is not trusted. Plain http, a
  // port, a path, a query or user info each spoil a base, and a referrer without a base is not
  // enough. On loopback the ports may differ, but the parent must be loopback too and agree with
  // any base given.
  it.each([
    [staff, withErpBase('https://staff.test'), 'https://staff.test/marketing?x=1'],
    [office, withErpBase('https://office.test/'), ''],
    [null, withErpBase('https://staff.test'), 'https://elsewhere.test/'],
    [null, withErpBase('https://elsewhere.test'), 'https://elsewhere.test/'],
    [null, withErpBase('http://staff.test'), ''],
    [null, withErpBase('https://staff.test:8443'), ''],
    [null, withErpBase('https://staff.test/x'), ''],
    [null, withErpBase('https://staff.test?x=1'), ''],
    [null, withErpBase('https://me@staff.test'), ''],
    [null, PAGE, 'https://staff.test/'],
    [here, 'http://127.0.0.1:81/', 'http://localhost:8000/x'],
    [null, 'http://127.0.0.1:81/?erpBase=https://staff.test', 'http://localhost:8000/x'],
    [null, 'http://127.0.0.1:81/', 'https://staff.test/'],
  ])('is %j for %s in "%s"', (expected, url, referrer) => {
    frame(url, referrer);
    expect(getEmbedContext()).toEqual(expected);
  });
});

it.each([
  { packageId: 'com.halcyra.customer', servers: { HALCYRA_SERVER_ROOT: 'https://own.test' } },
  { packageId: 'com.quenza.customer', apiBase: 'https://own.test/api/custapp' },
])('trusts the ERP server of the build %j', async ({ packageId, ...extra }) => {
  // Without the reset, the import below would return the cached module with the first settings.
  vi.resetModules();
  // Unlike `vi.mock`, `doMock` is not hoisted, so it can use this case's values; it affects only
  // later imports.
  vi.doMock('@/platform/appInfo', () => ({
    packageId,
    pageOrigin: () => '',
    buildExtra: { embed: '1', ...extra },
  }));
  const embed = await import('./embed');
  frame(withErpBase('https://own.test'));
  expect(embed.getEmbedContext()?.parentOrigin).toBe('https://own.test');
  frame(withErpBase('https://elsewhere.test'));
  expect(embed.getEmbedContext()).toBeNull();
});

describe('waitEmbedToken', () => {
  beforeEach(() => {
    vi.useFakeTimers();
    parent.postMessage.mockClear();
    frame(withErpBase('https://staff.test'));
  });
  afterEach(() => vi.useRealTimers());

  // The defaults pass the sender check, and `from` overrides them one at a time. A plain Event is
  // used because these fields are read-only on a MessageEvent.
  const postFromParent = (data: unknown, from: object = {}) =>
    page.dispatchEvent(
      Object.assign(new Event('message'), {
        data,
        source: parent,
        origin: 'https://staff.test',
        ...from,
      }),
    );
  const auth = (token: unknown) => ({ type: 'qv-mkt-auth', token });

  it('retries until the parent posts a token, and ignores other senders', async () => {
    const onResolved = vi.fn();
    const token = waitEmbedToken().then(onResolved);
    // Requests go out at 0, 700 and 1400 ms, which makes three by 1500 ms.
    await vi.advanceTimersByTimeAsync(1500);
    expect(parent.postMessage.mock.calls).toEqual(
      Array(3).fill([{ type: 'qv-mkt-ready' }, 'https://staff.test']),
    );
    postFromParent(auth('stolen'), { origin: 'https://elsewhere.test' });
    postFromParent(auth('stolen'), { source: {} });
    // In turn: blank once trimmed, one character over the limit of 16,384, not a string, no type,
    // and no object at all.
    for (const bad of [auth('  '), auth('x'.repeat(16_385)), auth(5), { token: 'x' }, null])
      postFromParent(bad);
    // Lets pending promise callbacks run, so a wrongly accepted token would show up in the next
    // check.
    await vi.advanceTimersByTimeAsync(0);
    expect(onResolved).not.toHaveBeenCalled();
    postFromParent(auth(' mine '));
    await token;
    expect(onResolved).toHaveBeenCalledExactlyOnceWith('mine');
    // Settling must stop both the retry interval and the timeout.
    expect(vi.getTimerCount()).toBe(0);
  });

  // Zero falls back to the default like a missing limit, and 60,000 is capped at 30,000.
  it.each([
    [undefined, 8000],
    [0, 8000],
    [60_000, 30_000],
  ])('with a timeout of %s waits %i ms', async (limit, ms) => {
    const onResolved = vi.fn();
    void waitEmbedToken(limit).then(onResolved);
    await vi.advanceTimersByTimeAsync(ms - 1);
    expect(onResolved).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(onResolved).toHaveBeenCalledWith(null);
  });

  // A controller can serve as the options, since only its `signal` is read. The first wait is
  // cancelled midway; the second starts with an aborted signal and returns at once.
  it('resolves to null when aborted', async () => {
    const closing = new AbortController();
    const token = waitEmbedToken(8000, closing);
    closing.abort();
    expect([await token, await waitEmbedToken(8000, closing)]).toEqual([null, null]);
  });
});
