import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { openServer } from '@test/server';

vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));
vi.mock('@/diagnostics/errors', () => ({ reportError: vi.fn() }));

const { reportError } = await import('@/diagnostics/errors');
const { setErpToken } = await import('../erp');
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

const FORMER = { success: false, message: 'Session changed. Please reload.', _aborted: true };
const AT = 'https://shop.test/api/custapp';

let server: Awaited<ReturnType<typeof openServer>>;
beforeAll(async () => (server = await openServer()));
afterAll(() => server.close());
beforeEach(async () => {
  server.reset();
  onSessionExpired(null);
  await setToken('mine');
  vi.mocked(reportError).mockClear();
});

const reports = () =>
  vi.mocked(reportError).mock.calls.map(([{ message, extra }]) => [message, extra]);

describe('credentials', () => {
  /** Whoever has no credential yet, and what everybody may know: only these are kept offline. */
  const PUBLIC =
    'appConfig appBuilds storeConfig currencies login register forgot resetPassword phoneSend ' +
    'phoneVerify firebasePhone appSwitchRedeem filters listingContent visualSearch reviewSummary ' +
    'reviewsList askQuestion deliveryCheck exhibitions itemCerts itemCertsAll certifiedStones ' +
    'itemCertCounts coupon shipping attachments emiOptions pages page contact newsletter ' +
    'floatingContact';

  it('go only to the server that gave them, with every method', async () => {
    await setErpToken('staff');
    const without: string[] = [];
    for (const [name, method] of Object.entries(api)) {
      server.reset();
      await (method as (...values: unknown[]) => unknown)('data:,', 'b', {});
      for (const { url, headers } of server.requests) {
        const sent = headers.authorization;
        if (!sent) without.push(name);
        else if (name === 'meWith') expect(sent).toBe('Bearer data:,');
        else
          expect([name, sent]).toEqual([name, `Bearer ${url.startsWith(AT) ? 'mine' : 'staff'}`]);
        expect(url).not.toContain('token=');
        expect(headers.cookie).toBeUndefined();
      }
    }
    expect(without).toEqual(PUBLIC.split(' '));
  });

  it('stand in addresses for viewers, but for no other host', async () => {
    await setToken('m&e');
    expect(api.quotationPdfUrl('7/8')).toBe(`${AT}/my-quotations/7%2F8/pdf?ccode=QZ&token=m%26e`);
    expect(api.galleryAssetUrl(' /films/1.mp4?w=2 ')).toBe(
      'https://shop.test/films/1.mp4?w=2&token=m%26e',
    );
    for (const other of [
      'https://cdn.test/1.jpg',
      'https://shop.test.cdn.test/1.jpg',
      'https://shop.test@cdn.test/1.jpg',
      'data:image/png;base64,AA',
      '',
    ]) {
      expect(api.galleryAssetUrl(other)).toBe(other);
    }
    await setToken(null);
    expect(api.quotationPdfUrl(7)).toBe(`${AT}/my-quotations/7/pdf?ccode=QZ`);
    expect(api.galleryAssetUrl(undefined)).toBe('');
  });

  it('outlive the run, and are gone after signing out however fast it follows', async () => {
    await Promise.all([setToken('new'), setToken(null)]);
    expect([getToken(), await loadToken()]).toEqual([null, null]);
    await setToken('new');
    expect(await loadToken()).toBe('new');
  });
});

describe('an answer of a former session', () => {
  it.each([
    ['signing out', 'mine', null],
    ['signing in', null, 'new'],
    ['changing the account', 'mine', 'other'],
  ])('is dropped after %s', async (_, before, after) => {
    await setToken(before);
    let answerNow = () => {};
    server.next({
      json: { success: true, orders: ['of before'] },
      after: new Promise<void>((resolve) => (answerNow = resolve)),
    });
    const arrived = server.arrival();
    const answer = api.orders();
    await arrived;
    await setToken(after);
    answerNow();
    expect(await answer).toEqual(FORMER);
  });
});

describe('a refused credential', () => {
  const refusal = { status: 401, json: { success: false, message: 'No' } };
  const later = () => new Promise((resolve) => setTimeout(resolve, 5));

  it('is told once in ten seconds, and at once after signing in anew', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    const expired = vi.fn(() => {
      throw new Error('the page is gone');
    });
    onSessionExpired(expired);
    server.always(refusal);
    const told = async (...calls: (() => Promise<unknown>)[]) => {
      for (const call of calls) expect(await call()).toEqual(refusal.json);
      await later();
      return expired.mock.calls.length;
    };

    expect(await told(api.logout, () => api.login('a@b.test', 'wrong'))).toBe(0);
    expect(await told(api.me, api.orders)).toBe(1);
    vi.setSystemTime(Date.now() + 10_000);
    expect(await told(api.me)).toBe(1);
    vi.setSystemTime(Date.now() + 1);
    expect(await told(api.me)).toBe(2);
    await setToken('new');
    expect(await told(api.me)).toBe(3);
    vi.useRealTimers();
  });

  it('of a borrowed session is renewed once for all calls, and each is sent again', async () => {
    const expired = vi.fn();
    onSessionExpired(expired);
    const renew = vi.fn(() => later().then(() => client.setTokenOverride('renewed')));
    client.setTokenOverride('borrowed');
    setOverrideReauthHook(() => renew().then(() => true));
    server.next(refusal, refusal);
    expect(await Promise.all([api.me(), api.orders()])).toEqual([
      { success: true },
      { success: true },
    ]);
    expect(server.requests.map(({ headers }) => headers.authorization)).toEqual([
      'Bearer borrowed',
      'Bearer borrowed',
      'Bearer renewed',
      'Bearer renewed',
    ]);
    expect(renew).toHaveBeenCalledOnce();

    server.always(refusal);
    expect(await api.me()).toEqual(refusal.json);
    setOverrideReauthHook(() => {
      throw new Error('no');
    });
    expect(await api.me()).toEqual(refusal.json);

    // Who signs in while it is being renewed has nothing to do with the call.
    setOverrideReauthHook(() => setToken('mine').then(() => true));
    expect(await api.me()).toEqual(FORMER);
    expect(server.last()?.headers.authorization).toBe('Bearer renewed');
    await later();
    expect(expired).not.toHaveBeenCalled();
  });
});

describe('without an answer', () => {
  it('a public question is answered with the copy of before, and nothing else is', async () => {
    server.next({ json: { success: true, app: { name: 'Shop' } } });
    await api.appConfig();
    await api.meWith('x');
    server.always({ broken: 'before' });
    expect(await api.appConfig()).toEqual({
      success: true,
      app: { name: 'Shop' },
      _stale: true,
      _cachedAt: expect.any(Number),
    });
    expect(reports()).toEqual([]);

    const nothing = {
      success: false,
      message: 'Network error — is the API reachable?',
      _network: true,
    };
    for (const call of [api.filters, () => api.meWith('x'), () => api.contact({} as never)]) {
      expect(await call()).toEqual(nothing);
    }
    server.next({ status: 502, text: '<html>' });
    expect(await api.appConfig()).toEqual({ success: false, message: 'Invalid server response' });
    await setToken(null);
    expect(await api.appConfig()).toEqual(nothing);
  });

  it('it waits ten seconds, and reports without the words that were searched for', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    server.always({ after: new Promise(() => {}) });
    const arrived = server.arrival();
    const answer = api.search('a ring for Ann');
    await arrived;
    await vi.advanceTimersByTimeAsync(9_999);
    expect(reports()).toEqual([]);
    await vi.advanceTimersByTimeAsync(1);
    expect(await answer).toEqual({
      success: false,
      message: 'The server took too long to answer — try again, or use a smaller file.',
      _timeout: true,
    });
    expect(reports()).toEqual([['Timed out: GET /search', { path: '/search', method: 'GET' }]]);
    vi.useRealTimers();
  });
});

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
])('asks %s', async (expected, call) => {
  await call();
  const sent = server.last();
  expect(sent && `${sent.method} ${sent.url.replace(AT, '')} ${sent.body}`.trim()).toBe(expected);
});

describe('a file', () => {
  const photo = 'data:image/png;base64,AAEC';

  it('is sent as a form, or in a record, and its way is told', async () => {
    await api.upload(photo, 'ring.png', 'image/png');
    const form = server.last();
    expect(form?.url).toBe(`${AT}/upload`);
    expect(form?.body).toMatch(
      /name="file"; filename="ring.png"\r\nContent-Type: image\/png\r\n\r\n\0\x01\x02\r\n/,
    );
    const onProgress = vi.fn();
    await api.addItemCert({ item_ref: 7, data_url: photo } as never, { onProgress });
    expect(onProgress.mock.calls).toEqual([[0.25], [1]]);
    expect(server.last()).toMatchObject({
      url: `${AT}/item-certificates?ccode=QZ`,
      body: `{"item_ref":7,"data_url":"${photo}"}`,
    });
  });

  it.each([
    ['Invalid server response', { text: '<html>' }, {}],
    ['Network error — is the API reachable?', { broken: 'before' as const }, { _network: true }],
    [
      'The server took too long to answer — try again, or use a smaller file.',
      { after: new Promise(() => {}) },
      { _timeout: true },
    ],
  ])('that fails: %s', async (message, reply, flags) => {
    server.always(reply);
    const sent = upload('/item-certificates', {}, { timeout: 'after' in reply ? 30 : undefined });
    expect(await sent).toEqual({ success: false, message, ...flags });
    if ('after' in reply) return; // Forms wait for as long as it takes.
    expect(await api.upload(photo)).toEqual({ success: false, message: 'Upload failed' });
    expect(await api.visualSearch(photo)).toEqual({
      success: false,
      message: 'Visual search failed',
      _network: true,
    });
  });
});

it('gives a failure of the staff server the words that pages look for', async () => {
  server.next({ status: 500, json: { error: 'Closed' } }, { json: { error: 'x', success: true } });
  expect(await api.erpDesignCertificates()).toMatchObject({ success: false, message: 'Closed' });
  expect(await api.erpScreensConfig()).toEqual({ error: 'x', success: true });
});
