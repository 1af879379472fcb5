/*
 * Tests the onboarding client against a local server with scripted replies, following the session
 * cookie through requests, sign-in and image uploads. Every test starts with the `OLD` cookie
 * stored, and replies that try to renew it carry `NEW`, so the stored value afterwards shows
 * whether a response was allowed to change the session. Replies queued with `next` are used up in
 * order, one per request. The requests recorded by the server show what was sent, or that nothing
 * was.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { startTestServer, type Reply } from '@test/server';

vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));
// Stands in for reading a real file, and passes on the name and type that the upload chose, so
// that they show up in the form body.
vi.mock('@/platform/filePart', () => ({
  filePart: async (_uri: string, name: string, type: string) =>
    new File(['pixels'], name, { type }),
}));

const {
  getOnboardingCookie,
  loadOnboardingCookie,
  obreq,
  onboardingLogin,
  onboardingResend,
  onboardingVerify,
  setOnboardingCookie,
  uploadSiteCmsImage,
} = await import('.');

const OLD = 'ob_react_session=old';
/**
 * The escaped '=' must survive as it is: the cookie is stored and sent back without decoding.
 */
const NEW = 'ob_react_session=n%3Dew';
/**
 * The session cookie comes second and has attributes, so the client has to pick it out by name and
 * cut it at the first ';'.
 */
const headers = { 'Set-Cookie': ['theme=dark; Path=/', `${NEW}; Path=/; HttpOnly`] };

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => (server = await startTestServer()));
beforeEach(async () => {
  server.reset();
  await setOnboardingCookie(OLD);
});
afterAll(() => server.close());

describe('a request', () => {
  it('sends the cookie and the query, and stores a renewed cookie on any status', async () => {
    // The first reply sets the cookie to an empty value, which is not taken as a renewal, so the
    // second request still sends `OLD`. The second renews it in spite of its 401.
    server.next(
      { headers: { 'Set-Cookie': 'ob_react_session=; Max-Age=0' } },
      { status: 401, headers },
    );
    // The path already has a query, so the rest is joined with '&'. Of the three values only 0 is
    // sent.
    await obreq('/x?a=1', { query: { q: '', 'page no': 0, id: null } });
    expect(await obreq('/x', { query: { q: '' } })).toMatchObject({ _status: 401 });
    expect(server.lines()).toEqual(['GET /x?a=1&page%20no=0', 'GET /x']);
    expect(server.last()?.headers.cookie).toBe(OLD);
    expect([getOnboardingCookie(), await loadOnboardingCookie()]).toEqual([NEW, NEW]);
  });

  // A body that is not a JSON object adds no fields, so an HTML page with status 200 still counts
  // as a success, and one with 500 gets the default error.
  it.each<[Reply, object]>([
    [
      { json: { id: 1, _ok: 'no' }, headers },
      { id: 1, _status: 200, _ok: true },
    ],
    [{ text: '<html>' }, { _status: 200, _ok: true }],
    [
      { status: 500, text: '<html>' },
      { error: 'Request failed (500)', _status: 500, _ok: false },
    ],
    [
      { status: 403, json: { error: '' } },
      { error: '', _status: 403, _ok: false },
    ],
    [
      { broken: 'before' },
      { error: 'Network error — is the onboarding server reachable?', _network: true, _ok: false },
    ],
  ])('reads %j', async (reply, expected) => {
    server.next(reply);
    expect(await obreq('/x')).toEqual(expected);
  });

  it('from before a sign-out does not bring the session back', async () => {
    let respond = () => {};
    // The reply is held until `respond` runs. Waiting for the arrival first puts the sign-out
    // between the sending of the request and its headers.
    server.next({ json: {}, headers, after: new Promise<void>((done) => (respond = done)) });
    const arrived = server.arrival();
    const pending = obreq('/x');
    await arrived;
    await setOnboardingCookie(null);
    respond();
    expect(await pending).toMatchObject({ _ok: false, _aborted: true });
    expect(getOnboardingCookie()).toBeNull();
  });
});

describe('sign-in', () => {
  it('stores the cookie only after the code is verified', async () => {
    // Replies to the login, the resend, the first code and the second factor, in that order. The
    // first one also sets a cookie, which must be ignored because sign-in is not finished.
    server.next(
      { json: { step: 'otp', challenge: 'c1' }, headers },
      { json: { ok: 1, pushed: 1 } },
      { json: { step: '2fa', challenge: 'c2' } },
      { json: { step: 'done' }, headers },
    );
    const first = await onboardingLogin('mia@quenza.test', 'secret');
    expect(first).toMatchObject({ ok: false, verificationRequired: true, factor: 'otp' });
    expect(await onboardingResend(first)).toEqual({ ok: true, pushed: true });
    const second = await onboardingVerify(first, ' 123456 ');
    // The server's '2fa' step is reported as the factor 'totp', and the cookie is still the old
    // one after the first code.
    expect([second.factor, getOnboardingCookie()]).toEqual(['totp', OLD]);
    expect(await onboardingVerify(second, '654321')).toEqual({ ok: true });
    expect(getOnboardingCookie()).toBe(NEW);
    expect(server.lines().slice(1)).toEqual([
      'POST /api/auth/otp/resend {"challenge":"c1"}',
      'POST /api/auth/otp/verify {"challenge":"c1","code":"123456"}',
      'POST /api/auth/2fa {"challenge":"c2","code":"654321"}',
    ]);
    // Sign-in requests leave out the stored cookie, although `OLD` is there throughout.
    for (const request of server.requests) expect(request.headers.cookie).toBeUndefined();
  });

  // Sign-in succeeds only with a good status, the step 'done' and a session cookie together. A 401
  // fails despite having the other two, { ok: true } lacks the step, and 'done' without a cookie
  // has no session to store. An 'otp' step without a challenge cannot be continued, hence
  // `serverUpdateRequired`.
  it.each<[Reply, object]>([
    [
      { status: 403, json: { recaptcha: true, error: 'CAPTCHA needed' } },
      { serverUpdateRequired: true },
    ],
    [
      { status: 403, json: { error: 'CAPTCHA needed' } },
      { error: 'CAPTCHA needed', _status: 403 },
    ],
    [
      { status: 401, json: { step: 'done', expired: 1 }, headers },
      { error: 'Sign-in failed (401)', expired: true },
    ],
    [{ json: { step: 'otp' } }, { verificationRequired: true, serverUpdateRequired: true }],
    [{ json: { ok: true }, headers }, { error: 'Sign-in was not completed. Please try again.' }],
    [{ json: { step: 'done' } }, { error: 'No verified session was returned. Please try again.' }],
    [{ broken: 'before' }, { _network: true }],
  ])('fails on %j', async (reply, expected) => {
    server.next(reply);
    expect(await onboardingLogin('mia@quenza.test', 'secret')).toMatchObject({
      ok: false,
      ...expected,
    });
    expect(getOnboardingCookie()).toBe(OLD);
  });

  it('sends nothing for a malformed code or an expired challenge', async () => {
    for (const code of ['12345', '1234567', '12345a', undefined]) {
      const { error } = await onboardingVerify({ step: 'otp', challenge: 'c' }, code);
      expect(error).toBe('Enter the 6-digit verification code.');
    }
    // A missing challenge, an empty one and a resend for the '2fa' step, which has no code to send
    // again, are all reported as expired.
    const results = await Promise.all([
      onboardingVerify(null, '123456'),
      onboardingVerify({ step: 'otp', challenge: '' }, '123456'),
      onboardingResend({ step: '2fa', challenge: 'c' }),
    ]);
    expect(results.map(({ expired }) => expired)).toEqual([true, true, true]);
    expect(server.requests).toEqual([]);
  });
});

describe('an image upload', () => {
  // The name is the last part of the URI and the type follows its extension in any letter case. A
  // URI that ends in '/' has no name, so it falls back to image.jpg as JPEG.
  it.each([
    ['file:///photos/RING.PNG', 'filename="RING.PNG"\r\nContent-Type: image/png'],
    ['content://photos/', 'filename="image.jpg"\r\nContent-Type: image/jpeg'],
  ])('sends %s as a form, and ignores a new cookie', async (uri, part) => {
    server.next({ json: { ok: true, url: '/u/1' }, headers });
    expect(await uploadSiteCmsImage({ uri }, 'quenza')).toEqual({ ok: true, url: '/u/1' });
    expect(server.last()?.body).toContain(part);
    expect(server.last()?.body).toContain('name="business"\r\n\r\nquenza');
    // Unlike `obreq`, an upload sends the session cookie but does not store the one in the
    // response.
    expect([server.last()?.headers.cookie, getOnboardingCookie()]).toEqual([OLD, OLD]);
  });

  // An upload needs both a good status and `ok` in the body: a 200 without `ok` fails, and so does
  // a 413 that claims `ok: true`. The server's error text is preferred to the default.
  it.each<[Reply, string]>([
    [{ json: { url: '/u/1' } }, 'Upload failed (200)'],
    [{ status: 413, json: { ok: true, error: 'Too large' } }, 'Too large'],
    [{ broken: 'before' }, 'Network error — could not upload image.'],
  ])('fails on %j', async (reply, error) => {
    server.next(reply);
    expect(await uploadSiteCmsImage({ uri: 'a.jpg' })).toEqual({ ok: false, error });
  });
});
