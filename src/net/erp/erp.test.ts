/*
 * Runs the ERP client against a test server and checks how sessions end, how replies are read, how
 * requests are encoded and what is derived from the token. Replies are queued on the server before
 * a call, and the recorded requests are compared afterwards. The token lives in module state
 * shared by the tests, so it is set afresh before each one. Several tests depend on the exact
 * number of requests, because that shows whether a probe was sent or a cached value was used.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { startTestServer, type Reply } from '@test/server';

// Vitest hoists this call above the imports, so the factory loads the test server module itself.
// The later spread wins, which lets `testBuild` override values of the real module.
vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));

const { ensureMyPricing, ereq, erpapi, getErpImpersonation, getErpToken, getErpUserId } =
  await import('.');
const { loadErpToken, onErpAuthExpired, setErpToken } = await import('.');
const { consumeAuthNotice } = await import('../authNotice');

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => (server = await startTestServer()));
beforeEach(async () => {
  server.reset();
  await setErpToken('staff');
});
afterAll(() => server.close());

const paths = () =>
  server.requests.map(({ method, url }) => `${method} ${url.replace('https://shop.test', '')}`);

describe('an auth error', () => {
  const unauthorized: Reply = { status: 401, json: { error: 'No.' } };

  it('ends the session only when the server confirms it', async () => {
    const expired = vi.fn();
    onErpAuthExpired(expired);
    // Three replies serve two calls: the first 401 triggers a probe of `/auth/me`, which finds a
    // user, so the session stands. The second call takes the last 401 without probing again, which
    // is why one probe is counted.
    server.next(unauthorized, { json: { user: {} } }, unauthorized);
    expect(await erpapi.erpMyAccess()).toEqual({ error: 'No.', _status: 401 });
    expect(await erpapi.erpMyAccess()).toEqual({ error: 'No.', _status: 401 });
    expect(paths().filter((path) => path === 'GET /auth/me')).toHaveLength(1);
    expect(getErpToken()).toBe('staff');

    // A new token makes a probe possible again. Two calls that fail together share it, so the
    // total rises from 1 to 2 and the handler runs once.
    await setErpToken('next');
    server.always(unauthorized);
    const responses = await Promise.all([erpapi.erpMyAccess(), erpapi.erpAppUsers()]);
    expect(responses).toContainEqual({
      error: 'Your session expired — please sign in again.',
      _status: 401,
      _authExpired: true,
    });
    expect(paths().filter((path) => path === 'GET /auth/me')).toHaveLength(2);
    expect([getErpToken(), await loadErpToken()]).toEqual([null, null]);
    expect(expired).toHaveBeenCalledTimes(1);
  });

  it.each<[string, Reply[]]>([
    ['the probe gets no response', [unauthorized, { broken: 'before' }]],
    ['it came from the account’s own endpoints', [unauthorized]],
  ])('is ignored when %s', async (why, replies) => {
    // The first row needs two requests, the call and its probe. The second needs one, because a
    // 401 from a password change starts no probe.
    server.next(...replies);
    // The row's title selects the call, so the word "own" must stay in the second title and out of
    // the first.
    const own = why.includes('own');
    await (own ? erpapi.erpChangePassword('old', 'new') : erpapi.erpMyAccess());
    expect(getErpToken()).toBe('staff');
    expect(server.requests).toHaveLength(replies.length);
  });

  it('with platform_denied signs out and leaves a message for the sign-in screen', async () => {
    server.next({ status: 403, json: { platform_denied: true, error: 'Not on phones.' } });
    expect(await erpapi.me()).toMatchObject({ error: 'Not on phones.', _status: 403 });
    // Reading the notice also clears it: the first read gives the message, the second ''.
    expect([getErpToken(), consumeAuthNotice(), consumeAuthNotice()]).toEqual([
      null,
      'Not on phones.',
      '',
    ]);
  });
});

// Fields of a JSON object are kept, and `error` is filled in from the status only when the body
// has none. A string or an array contributes no fields. A successful status adds no `_status`,
// even if the body has an error.
it.each<[Reply, unknown]>([
  [
    { status: 500, json: { message: 'Down' } },
    { message: 'Down', error: 'HTTP 500', _status: 500 },
  ],
  [
    { status: 422, json: { error: 'Too many' } },
    { error: 'Too many', _status: 422 },
  ],
  [
    { status: 500, json: 'Down' },
    { error: 'HTTP 500', _status: 500 },
  ],
  [
    { status: 500, json: [1] },
    { error: 'HTTP 500', _status: 500 },
  ],
  [{ json: { error: 'Only said' } }, { error: 'Only said' }],
])('reads %j', async (reply, expected) => {
  server.next(reply);
  expect(await ereq('/x')).toEqual(expected);
});

it('discards a response from a previous session', async () => {
  // A Promise runs its executor at once, so `respond` is already the real resolver when `next`
  // receives the promise.
  let respond = () => {};
  server.next({ json: { user: 'Mia' }, after: new Promise<void>((done) => (respond = done)) });
  const arrived = server.arrival();
  const pending = erpapi.me();
  // The request must have left under the old token before the token changes, otherwise the reply
  // would belong to the new session.
  await arrived;
  await setErpToken('somebody else');
  respond();
  expect(await pending).toEqual({ error: 'Session changed. Please reload.', _aborted: true });
});

it('encodes requests, and sends the token only to the ERP server', async () => {
  await erpapi.login('QZ', 'mia@quenza.test', 'secret', { platform: 'other' });
  // The slashes and the question mark are escaped, so the whole id stays one path segment.
  await erpapi.erpAppUserScreens('7/../8?x');
  // A page of 0 is sent, whereas an empty `q` is dropped.
  await erpapi.erpDesignCertificates({ design: 'R 1', page: 0, q: '' });
  // Joined directly to the host, this would read `shop.test.elsewhere.test` and carry the token to
  // another server. The expected path shows the slash that prevents it.
  await ereq('.elsewhere.test/x');
  await erpapi.erpAppUserResetAccess(7);
  expect(paths()).toEqual([
    'POST /auth/login?_client=erp-app',
    'GET /api/erpapp/app-users/7%2F..%2F8%3Fx/screens?_client=erp-app',
    'GET /api/erpapp/design-certificates?design=R%201&page=0&_client=erp-app',
    'GET /.elsewhere.test/x?_client=erp-app',
    'DELETE /api/erpapp/app-users/7/access?_client=erp-app',
  ]);
  const [login, ...others] = server.requests;
  expect(login?.headers.authorization).toBeUndefined();
  expect(JSON.parse(login?.body ?? '')).toMatchObject({ company_code: 'QZ', platform: 'other' });
  for (const { headers } of others) expect(headers.authorization).toBe('Bearer staff');
});

it('reads the user from the token', async () => {
  // The `ë` takes two bytes in UTF-8, so this also checks that the payload is decoded as UTF-8 and
  // not byte by byte.
  const claims = { sub: '12', impersonated_by: 3, impersonated_by_name: 'Zoë', username: 'ravi' };
  await setErpToken(`x.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.x`);
  expect(getErpUserId()).toBe(12);
  expect(getErpImpersonation()).toEqual({ by: 3, byName: 'Zoë', as: 'ravi' });
  await setErpToken('not a token');
  expect([getErpUserId(), getErpImpersonation()]).toEqual([null, null]);
});

it('fetches the pricing rule once per token', async () => {
  // The failed first reply yields the defaults and is not remembered. The second turns '12.5' into
  // 12.5 and a multiplier of 0 into 1, and both concurrent callers share that one request.
  server.next({ json: { error: 'Later' } }, { json: { discount_pct: '12.5', gp_multiplier: 0 } });
  expect(await ensureMyPricing()).toEqual({ discount_pct: 0, gp_multiplier: 1 });
  const rule = { discount_pct: 12.5, gp_multiplier: 1 };
  expect(await Promise.all([ensureMyPricing(), ensureMyPricing()])).toEqual([rule, rule]);
  expect(server.requests).toHaveLength(2);
  await setErpToken('next');
  await ensureMyPricing();
  expect(server.requests).toHaveLength(3);
});
