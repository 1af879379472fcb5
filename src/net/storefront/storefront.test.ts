/*
 * Tests the storefront client as a whole against a local server that records requests and plays
 * back prepared replies. `beforeEach` gives each test a signed-in session with the token 'mine',
 * and tests that need another one set it themselves. The groups follow a request through its life:
 * the token it carries, a session that changes while it is pending, a 401 with its renewal, and no
 * usable response at all. Tables of exact request lines and the file uploads come last. Several
 * tests hold a reply back with a promise to fix the order of events.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { startTestServer } from '@test/server';

vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));
// Replaced so that the tests can read what would have been reported.
vi.mock('@/diagnostics/errors', () => ({ reportError: vi.fn() }));

/**
 * Loaded with dynamic imports, which run in order after the mocks are in place.
 */
const { reportError } = await import('@/diagnostics/errors');
const { setErpToken } = await import('../erp');
const { wl } = await import('../portal');
const {
  api,
  loadToken,
  getToken,
  onSessionExpired,
  setOverrideReauthHook,
  setToken,
  upload,
  ...client
} = await import('.');

/**
 * The result for a response that belongs to an earlier session. `_aborted` keeps isLost from
 * counting it as a loss.
 */
const SESSION_CHANGED = {
  success: false,
  message: 'Session changed. Please reload.',
  _aborted: true,
};
const BASE = 'https://shop.test/api/custapp';

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => (server = await startTestServer()));
afterAll(() => server.close());
// The token and the expiry handler are module state that outlives a test, so both are set again.
// The reports are cleared last, to drop anything the setup caused.
beforeEach(async () => {
  server.reset();
  onSessionExpired(null);
  await setToken('mine');
  vi.mocked(reportError).mockClear();
});

/**
 * Reduces each report to its message and extra data, the parts the tests compare.
 */
const reports = () =>
  vi.mocked(reportError).mock.calls.map(([{ message, extra }]) => [message, extra]);

describe('tokens', () => {
  /** The methods that send no token: sign-in and public data. */
  const PUBLIC =
    'appConfig appBuilds storeConfig currencies login register forgot resetPassword phoneSend ' +
    'phoneVerify firebasePhone appSwitchRedeem filters listingContent visualSearch reviewSummary ' +
    'reviewsList askQuestion deliveryCheck exhibitions itemCerts itemCertsAll certifiedStones ' +
    'itemCertCounts coupon shipping emiOptions pages page contact newsletter ' +
    'floatingContact';

  // Calls each enumerable method with made-up arguments. The staff methods don't take part, since
  // the proxy doesn't list them.
  it('are sent only to the server that issued them, by every method', async () => {
    await setErpToken('staff');
    const without: string[] = [];
    for (const [name, method] of Object.entries(api)) {
      server.reset();
      // 'data:,' is a valid, empty data URL, so methods that expect a file get one. For meWith it
      // serves as the token, hence the special case below.
      await (method as (...values: unknown[]) => unknown)('data:,', 'b', {});
      for (const { url, headers } of server.requests) {
        const sent = headers.authorization;
        // A method is noted once per request without a token, in the order in which the groups are
        // spread into `api`. PUBLIC has to keep that order.
        if (!sent) without.push(name);
        else if (name === 'meWith') expect(sent).toBe('Bearer data:,');
        else expect([name, sent]).toEqual([name, 'Bearer mine']);
        expect(url).not.toContain('token=');
        expect(headers.cookie).toBeUndefined();
      }
    }
    expect(without).toEqual(PUBLIC.split(' '));
  });

  it('are added to viewer URLs, but never for another host', async () => {
    // The ampersand shows that the token is encoded: left as it is, it would end the parameter
    // after 'm'.
    await setToken('m&e');
    expect(api.quotationPdfUrl('7/8')).toBe(`${BASE}/my-quotations/7%2F8/pdf?ccode=QZ&token=m%26e`);
    expect(api.galleryAssetUrl(' /videos/1.mp4?w=2 ')).toBe(
      'https://shop.test/videos/1.mp4?w=2&token=m%26e',
    );
    // Two of these begin with the shop's address as text but lead to cdn.test: one has a longer
    // host name, the other has the shop's name as user info before the @. Comparing only the
    // beginning would give the token to that host.
    for (const other of [
      'https://cdn.test/1.jpg',
      'https://shop.test.cdn.test/1.jpg',
      'https://shop.test@cdn.test/1.jpg',
      'data:image/png;base64,AA',
      '',
    ]) {
      expect(api.galleryAssetUrl(other)).toBe(other);
    }
    // Without a token the parameter is missing altogether, instead of being empty.
    await setToken(null);
    expect(api.quotationPdfUrl(7)).toBe(`${BASE}/my-quotations/7/pdf?ccode=QZ`);
    expect(api.galleryAssetUrl(undefined)).toBe('');
  });

  it('are persisted, and cleared by an immediate sign-out', async () => {
    // The second call starts before the first has finished. The sign-out must win both in memory
    // and in storage, or the old session would be back at the next start.
    await Promise.all([setToken('new'), setToken(null)]);
    expect([getToken(), await loadToken()]).toEqual([null, null]);
    await setToken('new');
    expect(await loadToken()).toBe('new');
  });
});

describe('a response from a previous session', () => {
  // The columns are the token before, the token after and, in the last row, a connection that
  // breaks instead of answering.
  it.each<[string, string | null, string | null, 'before'?]>([
    ['signing out', 'mine', null],
    ['signing in', null, 'new'],
    ['changing the account', 'mine', 'other'],
    ['signing out and a broken connection', 'mine', null, 'before'],
  ])('is dropped after %s', async (_, before, after, broken) => {
    await setToken(before);
    // The placeholder only satisfies the compiler; the promise below replaces it at once with its
    // own resolver.
    let respond = () => {};
    server.next({
      broken,
      json: { success: true, orders: ['of before'] },
      after: new Promise<void>((resolve) => (respond = resolve)),
    });
    // Asked for before the call, so that the arrival can't be missed.
    const arrived = server.arrival();
    const pending = api.orders();
    // The request must have reached the server with the old token before the token changes.
    // Otherwise the test would cover a request of the new session.
    await arrived;
    await setToken(after);
    respond();
    // A changed session takes precedence over a network error, so the broken connection gives the
    // same result.
    expect(await pending).toEqual(SESSION_CHANGED);
  });

  // Otherwise the next step of a write would be sent as the next user.
  it.each<[string, () => Promise<object>]>([
    ['a write to the portal', () => wl('upload', { method: 'POST', body: {} })],
    ['a read from the portal', () => wl('dashboard')],
    ['an upload with progress', () => upload('/item-certificates', {})],
    ['an uploaded file', () => api.upload('data:image/png;base64,AAEC')],
  ])('of %s fails', async (_, call) => {
    let respond = () => {};
    server.next({
      json: { success: true, url: '/1.jpg' },
      after: new Promise<void>((resolve) => (respond = resolve)),
    });
    const arrived = server.arrival();
    const pending = call();
    await arrived;
    await setToken('other');
    respond();
    // Only the failure is compared, not its message, since these calls go through different code.
    expect(await pending).toHaveProperty('success', false);
  });
});

describe('a 401', () => {
  const unauthorized = { status: 401, json: { success: false, message: 'No' } };
  // Real time for work that goes on after a call has returned, such as emitting the expiry.
  const later = () => new Promise((resolve) => setTimeout(resolve, 5));

  // The counts add up over the test, because the handler's mock isn't cleared between the steps.
  it('emits session expiry at most every ten seconds, and at once after a new sign-in', async () => {
    // Only the clock is faked. Timers stay real, since the server and `later` depend on them.
    vi.useFakeTimers({ toFake: ['Date'] });
    // The handler throws on purpose: the calls must still resolve with the server's response.
    const expired = vi.fn(() => {
      throw new Error('handler failed');
    });
    onSessionExpired(expired);
    server.always(unauthorized);
    const expiriesAfter = async (...calls: (() => Promise<unknown>)[]) => {
      for (const call of calls) expect(await call()).toEqual(unauthorized.json);
      await later();
      return expired.mock.calls.length;
    };

    // A 401 on signing out or for a wrong password says nothing about the running session, so
    // neither counts.
    expect(await expiriesAfter(api.logout, () => api.login('a@b.test', 'wrong'))).toBe(0);
    expect(await expiriesAfter(api.me, api.orders)).toBe(1);
    // Exactly ten seconds later is still too early; one millisecond more lets the next expiry
    // through.
    vi.setSystemTime(Date.now() + 10_000);
    expect(await expiriesAfter(api.me)).toBe(1);
    vi.setSystemTime(Date.now() + 1);
    expect(await expiriesAfter(api.me)).toBe(2);
    // A new sign-in ends the waiting time, so its first 401 counts although the clock hasn't
    // moved.
    await setToken('new');
    expect(await expiriesAfter(api.me)).toBe(3);
    vi.useRealTimers();
  });

  it('with an override token renews it once and retries each request', async () => {
    const expired = vi.fn();
    onSessionExpired(expired);
    // The delay keeps the renewal pending while the second 401 arrives, so that both requests have
    // to share it.
    const renew = vi.fn(() => later().then(() => client.setTokenOverride('renewed')));
    client.setTokenOverride('override');
    setOverrideReauthHook(() => renew().then(() => true));
    // One 401 for each of the two requests; the retries then get the server's normal reply.
    server.next(unauthorized, unauthorized);
    expect(await Promise.all([api.me(), api.orders()])).toEqual([
      { success: true },
      { success: true },
    ]);
    expect(server.requests.map(({ headers }) => headers.authorization)).toEqual([
      'Bearer override',
      'Bearer override',
      'Bearer renewed',
      'Bearer renewed',
    ]);
    expect(renew).toHaveBeenCalledOnce();

    // Now the retry is refused as well. The 401 is handed back instead of starting another round,
    // and a hook that throws leads to the same result.
    server.always(unauthorized);
    expect(await api.me()).toEqual(unauthorized.json);
    setOverrideReauthHook(() => {
      throw new Error('no');
    });
    expect(await api.me()).toEqual(unauthorized.json);

    // A user who signs in during the renewal must not get the retry.
    setOverrideReauthHook(() => setToken('mine').then(() => true));
    expect(await api.me()).toEqual(SESSION_CHANGED);
    // The last request still carries the renewed override, which proves that nothing was sent
    // again as 'mine'.
    expect(server.last()?.headers.authorization).toBe('Bearer renewed');
    await later();
    // With an override token, even a renewal that fails doesn't expire the user's own session.
    expect(expired).not.toHaveBeenCalled();
  });
});

describe('without a response', () => {
  it('only a public GET falls back to the cache', async () => {
    // This answer fills the cache that the calls below fall back to.
    server.next({ json: { success: true, app: { name: 'Shop' } } });
    await api.appConfig();
    // Succeeds too, but carries a token. Its answer must not be stored, as the second call of the
    // loop below shows.
    await api.meWith('x');
    server.always({ broken: 'before' });
    // The stored answer is marked as stale and dated, so that a screen can tell it from a current
    // one.
    expect(await api.appConfig()).toEqual({
      success: true,
      app: { name: 'Shop' },
      _stale: true,
      _cachedAt: expect.any(Number),
    });
    expect(reports()).toEqual([]);

    const networkError = {
      success: false,
      message: 'Network error — is the API reachable?',
      _network: true,
    };
    // `filters` is public but has no earlier answer to fall back to; meWith had one, which wasn't
    // kept.
    for (const call of [api.filters, () => api.meWith('x')]) {
      expect(await call()).toEqual(networkError);
    }
    // A write is also marked `_unanswered`: the caller can't know whether the server carried it
    // out.
    expect(await api.contact({} as never)).toEqual({ ...networkError, _unanswered: true });
    // An unreadable answer is still an answer, so the stored copy isn't used for it.
    server.next({ status: 502, text: '<html>' });
    expect(await api.appConfig()).toEqual({ success: false, message: 'Invalid server response' });
    // After signing out the same request no longer finds the copy stored before.
    await setToken(null);
    expect(await api.appConfig()).toEqual(networkError);
  });

  it('times out after ten seconds, and reports it without the search terms', async () => {
    // Only the timeout functions are faked, which lets the ten seconds pass at once.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    // This promise never settles, so the reply never comes.
    server.always({ after: new Promise(() => {}) });
    const arrived = server.arrival();
    const pending = api.search('a ring for Ann');
    await arrived;
    // One millisecond short of the limit there must be no report yet.
    await vi.advanceTimersByTimeAsync(9_999);
    expect(reports()).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    expect(await pending).toEqual({
      success: false,
      message: 'The server took too long to answer — try again, or use a smaller file.',
      _timeout: true,
    });
    // The report names the path without its query, which would contain what the user typed.
    expect(reports()).toEqual([['Timed out: GET /search', { path: '/search', method: 'GET' }]]);
    vi.useRealTimers();
  });
});

// Exact request lines for arguments with a special case. A slash in an id is encoded to keep it in
// one segment. '..' is encoded twice, because URL parsers also treat %2E%2E as a step up. An
// address with id 0 is created with POST, and one with id 4 is replaced with PUT. A blank customer
// name sends nothing, so undefined is expected.
it.each<[string, () => unknown]>([
  ['GET /app-config?app=quenza-customer&ccode=QZ', () => api.appConfig()],
  ['GET /products/..%2Fme%3F?ccode=QZ', () => api.product('../me?')],
  ['GET /products/%252E%252E?ccode=QZ', () => api.product('..')],
  ['GET /home?channel=app&ccode=QZ', () => api.home()],
  ['GET /item-certificates/counts?ccode=QZ', () => api.itemCertCounts()],
  ['GET /app-tasks?done=0&ccode=QZ', () => api.appTasks()],
  ['POST /addresses?ccode=QZ {"city":"Pune"}', () => api.saveAddress({ city: 'Pune' }, 0)],
  ['PUT /addresses/4?ccode=QZ {"city":"Pune"}', () => api.saveAddress({ city: 'Pune' }, 4)],
  ['POST /auth/delete-account?ccode=QZ {}', () => api.deleteAccount()],
  ['POST /auth/delete-account?ccode=QZ {"password":"x"}', () => api.deleteAccount('x')],
  [
    'GET /hv/oggetti/search?q=ring&disponibili=1&limit=25&ccode=QZ',
    () => api.hvOggettiSearch('ring'),
  ],
  [
    'GET /hv/oggetti/search?q=ring&limit=5&formula_id=2&exact=1&page=3&ccode=QZ',
    () => api.hvOggettiSearch('ring', 5, 2, { all: true, exact: true, serie: '', page: 3 }),
  ],
  [
    'GET /hv/oggetti/search?q=a&disponibili=1&ccode=QZ',
    () => api.hvAvailable({ disponibili: 0, q: 'a' }),
  ],
  [undefined as never, () => api.buyingSuggestion('  ')],
])('sends %s', async (expected, call) => {
  await call();
  const sent = server.last();
  // The trim removes the space left by an empty body. When nothing was sent, `sent` is undefined
  // and is compared as such.
  expect(sent && `${sent.method} ${sent.url.replace(BASE, '')} ${sent.body}`.trim()).toBe(expected);
});

describe('a file', () => {
  // The base64 text AAEC stands for the three bytes 0, 1 and 2, which the form data below must
  // contain unencoded.
  const photo = 'data:image/png;base64,AAEC';

  it('is sent as form data, or as JSON with progress', async () => {
    await api.upload(photo, 'ring.png', 'image/png');
    const form = server.last();
    expect(form?.url).toBe(`${BASE}/upload`);
    expect(form?.body).toMatch(
      /name="file"; filename="ring.png"\r\nContent-Type: image\/png\r\n\r\n\0\x01\x02\r\n/,
    );
    const onProgress = vi.fn();
    await api.addItemCert({ item_ref: 7, data_url: photo } as never, { onProgress });
    // Progress is a fraction of the whole and ends at exactly 1.
    expect(onProgress.mock.calls).toEqual([[0.25], [1]]);
    expect(server.last()).toMatchObject({
      url: `${BASE}/item-certificates?ccode=QZ`,
      body: `{"item_ref":7,"data_url":"${photo}"}`,
    });
  });

  // Each row gives the message, the server's behaviour and the flags that `upload` adds for it.
  it.each([
    ['Invalid server response', { text: '<html>' }, {}],
    ['Network error — is the API reachable?', { broken: 'before' as const }, { _network: true }],
    [
      'The server took too long to answer — try again, or use a smaller file.',
      { after: new Promise(() => {}) },
      { _timeout: true },
    ],
  ])('that fails: %s', async (message, reply, flags) => {
    // The reply has to last for three calls, each of which uploads in a different way.
    server.always(reply);
    if ('after' in reply) {
      // The real function is kept before the spy takes its place, so that the mock can call it.
      // Thirty milliseconds stand in for the full wait.
      const timeout = AbortSignal.timeout.bind(AbortSignal);
      vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => timeout(30));
    }
    const sent = upload('/item-certificates', {});
    // `upload` reports the precise cause, while the two client methods below replace it with a
    // message of their own.
    expect(await sent).toEqual({ success: false, message, ...flags, _unanswered: true });
    expect(await api.upload(photo)).toEqual({ success: false, message: 'Upload failed' });
    expect(await api.visualSearch(photo)).toEqual({
      success: false,
      message: 'Visual search failed',
      _network: true,
    });
  });
});
