/*
 * Checks which server each staff method calls and what becomes of its response, with the ERP
 * switch on and off. `launch` loads the client afresh for a given switch and sets a different
 * token for each server, so that the authorization header shows which token was used. The tests
 * then call methods against a local test server and compare the recorded requests. The last test
 * goes through the whole staff table instead of picking examples.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { startTestServer } from '@test/server';

vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => (server = await startTestServer()));
beforeEach(() => server.reset());
afterAll(() => server.close());

/**
 * The switch is read while staff.ts is being evaluated, so changing it needs new modules. The
 * order matters: reset the registry, mock the config, and only then import. Both tokens are set
 * through the new modules too, because the old ones keep their own state.
 */
async function launch(ERP_VIA_EXPRESS: boolean) {
  vi.resetModules();
  // Unlike vi.mock, doMock isn't hoisted, so it can use the argument.
  vi.doMock('@/config', async (original) => ({ ...(await original<object>()), ERP_VIA_EXPRESS }));
  const { api, erpReady, setToken } = await import('.');
  const { setErpToken } = await import('../erp');
  await setToken('mine');
  await setErpToken('staff');
  return { api, erpReady, setErpToken };
}

describe('with the ERP switch on', () => {
  it('adds success and message to an ERP failure, and leaves URLs alone', async () => {
    const { api } = await launch(true);
    // The first reply has an error but no `success`, so both fields are added. The second has its
    // own `success` and must come back unchanged.
    server.next(
      { status: 500, json: { error: 'Closed' } },
      { json: { error: 'x', success: true } },
    );
    expect(await api.erpDesignCertificates()).toMatchObject({ success: false, message: 'Closed' });
    expect(await api.erpScreensConfig()).toEqual({ error: 'x', success: true });
    // Here `false` reaches the ERP client and gives remarks=0. With the switch off the same call
    // gives remarks=1.
    const url = 'https://shop.test/api/erpapp/drafts/7/print?token=staff&remarks=0';
    expect(api.erpDraftPdfUrl(7, false)).toBe(url);
    expect(await api.erpDocPdfUrlFor('po', 7, 'PO-1', false)).toBe(url);
  });

  it('serves no other ERP methods', async () => {
    const { api } = await launch(true);
    // 'erpMailSend' matches the name pattern but isn't in the staff table; 'bugsList' fails the
    // pattern already.
    expect(['stickyList', 'erpMailSend', 'bugsList'].filter((name) => name in api)).toEqual([
      'stickyList',
    ]);
  });
});

describe('with the ERP switch off', () => {
  it('calls the storefront’s relay, but for the team chat and the documents', async () => {
    const { api, erpReady, setErpToken } = await launch(false);
    await api.erpWip({ page: 0, q: '' });
    await api.erpAi('Rings?');
    await api.erpExhibitionGenerate({ type: 'memo' });
    await api.erpExhibitionGenerate({ type: 'memo' }, 'op-1');
    // From here on the replies are errors. erpChat is normalized in both builds, whereas erpDraft
    // is passed through and keeps the bare ERP response.
    server.always({ json: { error: 'Closed' } });
    expect(await api.erpChat()).toMatchObject({ success: false, message: 'Closed' });
    expect(await api.erpDraft(7)).toEqual({ error: 'Closed' });
    // The empty `q` is gone from the first line but page=0 is kept. The last two lines go to the
    // ERP server.
    expect(server.lines()).toEqual([
      'GET /api/custapp/erp/wip?page=0&ccode=QZ',
      'POST /api/custapp/erp/ai?ccode=QZ {"message":"Rings?","history":[]}',
      'POST /api/custapp/erp/exhibition/generate?ccode=QZ {"type":"memo"}',
      'POST /api/custapp/erp/exhibition/generate?ccode=QZ {"type":"memo"}',
      'GET /api/chat/conversations?_client=erp-app',
      'GET /api/erpapp/drafts/7?_client=erp-app',
    ]);
    const keys = server.requests.map(({ headers }) => headers['idempotency-key']);
    // Requests three and four are the two calls of erpExhibitionGenerate, without and with a key.
    expect(keys.slice(2, 4)).toEqual([undefined, 'op-1']);
    // Only the id is passed on.
    expect(api.erpDraftPdfUrl(7, false)).toContain('remarks=1');
    // With the switch off only the storefront token counts, so losing the ERP token changes
    // nothing.
    await setErpToken(null);
    expect(erpReady()).toBe(true);
  });
});

it.each([true, false])('sends each token only to its own server (switch: %s)', async (isOn) => {
  await launch(isOn);
  // Imported after launch, so this is the table built for the switch under test.
  const { staff } = await import('./staff');
  for (const method of Object.values(staff))
    await (method as (...args: unknown[]) => unknown)('1', '2');
  const isRelayed = (url: string) => url.includes('/api/custapp/');
  // With the switch on nothing may go through the relay; with it off at least one request must.
  expect(server.requests.some(({ url }) => isRelayed(url))).toBe(!isOn);
  for (const { url, headers } of server.requests) {
    // The URL is compared with itself only so that a failed check shows which request it was.
    expect([url, headers.authorization]).toEqual([
      url,
      `Bearer ${isRelayed(url) ? 'mine' : 'staff'}`,
    ]);
  }
});
