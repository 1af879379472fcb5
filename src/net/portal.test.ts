/*
 * Runs the portal client against a local test server and checks what it sends, how it turns
 * replies into results, and where image references and the portal itself resolve to. The build's
 * settings are mocked before the client is loaded, hence the imports with `await`. The tests of
 * the origin at the end load fresh modules with settings of their own, so they don't use the
 * client imported at the top.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import { startTestServer, testBuild, type Reply } from '@test/server';

// Vitest moves this call above the imports, so the factory has to import `testBuild` itself. The
// module's other exports stay real.
vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));

const { bizImg, docPdfUrl, wl } = await import('./portal');
const { setToken } = await import('./storefront');

const ROOT = 'https://quenza.test/api/weblogin';

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => (server = await startTestServer()));
beforeEach(() => server.reset());
afterAll(() => server.close());

/**
 * The expected shape of a failure. Without `flag` nothing is added, which matters because `wl`
 * sets `disabled` and `signedOut` only in their own cases.
 */
const failed = (message: string, flag?: object) => ({ success: false, message, ...flag });
/**
 * Never settles, so a reply that waits for it can end only by the client's timeout.
 */
const never = new Promise(() => {});

it.each<[string, Reply, object]>([
  ['a success', { json: { success: true, total: 3 } }, { success: true, total: 3 }],
  ['a failure with a message', { status: 500, json: failed('Closed') }, failed('Closed')],
  ['a failure with an error field', { status: 404, json: { error: 'None' } }, failed('None')],
  ['a failure with an empty body', { status: 403, json: {} }, failed('Could not load (403).')],
  [
    'a disabled feature',
    { status: 403, json: { disabled: true } },
    failed('This is switched off for your account.', { disabled: true }),
  ],
  [
    'a 401, whatever its message',
    { status: 401, json: failed('Token?') },
    failed('Please sign in again.', { signedOut: true }),
  ],
  ['a timeout', { after: never }, failed('This is taking too long — pull down to try again.')],
])('handles %s', async (_, reply, expected) => {
  server.always(reply);
  // Only the held reply gets the short limit of 40 ms. For the others `undefined` leaves the
  // default of 20 seconds, so a slow test run doesn't fail them.
  expect(await wl('dashboard', { timeout: reply.after ? 40 : undefined })).toEqual(expected);
});

it('sends the company code and the current token', async () => {
  await setToken(null);
  await wl('/docs?type=sales');
  // The leading slash of the path is dropped, and the company code joins the existing query with
  // "&". The path without a query below gets "?".
  expect(server.last()).toMatchObject({ method: 'GET', url: `${ROOT}/docs?type=sales&ccode=QZ` });
  expect(server.last()?.headers.authorization).toBeUndefined();

  // `wl` reads the token when it is called, so the new one must be set before the request.
  await setToken('mine');
  await wl('cad/review', { method: 'POST', body: { ok: 1 } });
  expect(server.last()).toMatchObject({
    method: 'POST',
    url: `${ROOT}/cad/review?ccode=QZ`,
    body: '{"ok":1}',
    headers: {
      authorization: 'Bearer mine',
      'content-type': 'application/json',
      'cache-control': 'no-cache, no-store',
    },
  });
  expect(docPdfUrl('po', 'A/1')).toBe(`${ROOT}/docs/po/A%2F1/pdf?ccode=QZ`);
});

// "%E0%A4" is an incomplete UTF-8 sequence, so decoding throws and the result is undefined. A
// reference that already has `ccode` keeps it and gets no second one.
it.each([
  ['/media-asset?u=https%3A%2F%2Fcdn.test%2F1.jpg', 'https://cdn.test/1.jpg'],
  ['/media-asset?u=%E0%A4', undefined],
  ['/lusterno/a b/1.jpg', 'https://shop.test/api/custapp/asset?p=a%20b%2F1.jpg'],
  ['/api/weblogin/img?id=1', `${ROOT}/img?id=1&ccode=QZ`],
  ['/api/weblogin/img?ccode=X', `${ROOT}/img?ccode=X`],
  ['/photos/1.jpg', 'https://quenza.test/photos/1.jpg'],
  ['/api/custapp/asset?p=1', 'https://shop.test/api/custapp/asset?p=1'],
  ['https://cdn.test/1.jpg', 'https://cdn.test/1.jpg'],
  ['', undefined],
  [{ url: 1 }, undefined],
])('resolves the image %j to %s', (ref, expected) => {
  expect(bizImg(ref)).toBe(expected);
});

it.each([
  ['QZ', 'https://shop.test', 'https://quenza.test'],
  ['HLC', 'https://api.quenza.example', 'https://quenza.test'],
  ['HLC', 'https://shop.test', 'https://velmora.test'],
  ['VELMORA', 'https://quenza.example', 'https://velmora.test'],
  ['QZ', 'https://10.0.2.2:8000', 'https://10.0.2.2:8000'],
  ['QZ', 'https://172.16.0.5', 'https://quenza.test'],
])('the portal of %s with the server %s is at %s', async (erpCcode, origin, expected) => {
  // Modules loaded earlier keep the settings they were loaded with. The reset and `doMock`, which
  // isn't moved to the top and so can use the row's values, affect only imports made after them.
  vi.resetModules();
  vi.doMock('@/platform/appInfo', () => ({
    ...testBuild,
    buildExtra: { ...testBuild.buildExtra, erpCcode, apiBase: `${origin}/api/custapp` },
  }));
  const { wlOrigin } = await import('./portalOrigin');
  expect(wlOrigin()).toBe(expected);
});

it('sends nothing of Halcyra’s to another firm’s site once it has its own', async () => {
  const site = 'https://halcyra.test';
  // The other servers stay in the settings, so the test shows that the firm's own site is chosen
  // over them, not that it is the only one left.
  const servers = { ...testBuild.buildExtra.servers, HALCYRA_SITE_ORIGIN: site };
  vi.resetModules();
  vi.doMock('@/platform/appInfo', () => ({
    ...testBuild,
    buildExtra: { erpCcode: 'HLC', servers },
  }));
  expect((await import('./portalOrigin')).wlOrigin()).toBe(site);
  // Loaded without another reset, so it sees the same mocked settings as the portal's origin.
  const { mediaUrl } = await import('@/config/media');
  expect(mediaUrl('/local_image_bridge/a.jpg')).toBe(`${site}/local_image_bridge/a.jpg`);
});
