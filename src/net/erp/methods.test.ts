/*
 * Pins down the requests and URLs that the methods of `erpapi` produce, and the results they make
 * of replies. Most tests are tables that pair an expected line or value with a call, so a changed
 * path, default or field name fails in its own row. Calls go to a test server, whose record `sent`
 * reduces to method, path and body. Error reporting is replaced by a mock so that the reports
 * themselves can be searched.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { startTestServer, type Reply } from '@test/server';

vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));
vi.mock('@/diagnostics/errors', () => ({ reportError: vi.fn() }));

const { reportError } = await import('@/diagnostics/errors');
const { erpapi, setErpToken } = await import('.');
const { connectPush } = await import('./pushSource');

const BASE = 'https://shop.test';

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => (server = await startTestServer()));
beforeEach(async () => {
  server.reset();
  // The ampersand would split a query if it were not escaped, so the URL tests expect `st%26ff`.
  await setErpToken('st&ff');
});
afterAll(() => server.close());

/**
 * Removes the client parameter together with the `?` or `&` before it, so the tables need not
 * repeat it.
 */
const sent = () => server.lines().map((line) => line.replace(/[?&]_client=erp-app/, ''));

// Each row fixes a default or a precedence. A minimum price of 0 is dropped, a limit of 0 becomes
// 40, and `asTask` overrides the permission 'view'. The id '012' is sent as 12, while 0 posts to
// the path without an id. The message id '..' is escaped twice, because URL parsers treat `%2E%2E`
// as a parent directory too.
it.each<[string, () => unknown]>([
  [
    'GET /api/erpapp/jewellery-browse?mode=approval',
    () => erpapi.erpJewelleryApproval({ mode: 'all' }),
  ],
  [
    'GET /api/erpapp/exhibition/products?q=ring&max_price=900',
    () => erpapi.erpExhibitionProducts('ring', { minPrice: 0, maxPrice: 900 }),
  ],
  [
    'POST /api/erpapp/exhibition/generate {"type":"proforma"}',
    () => erpapi.erpDraftCreate('PROFORMA', { type: 'po' }),
  ],
  ['DELETE /api/erpapp/drafts/7 {"delete_password":""}', () => erpapi.erpDraftDelete(7)],
  [
    'POST /api/chat/conversations/7/messages {"text":"hi"}',
    () => erpapi.erpChatSend({ conversation_id: 7, text: 'hi' }),
  ],
  [
    'POST /api/chat/conversations/a%2Fb/messages/%252E%252E/delete',
    () => erpapi.erpChatDelete('a/b', '..'),
  ],
  [
    'GET /api/bugs?status=open&mine=false',
    () => erpapi.bugsList({ status: 'open', page: 0, q: '', mine: false }),
  ],
  ['GET /api/notifications?filter=&limit=40', () => erpapi.notificationsList('', 0)],
  [
    'POST /api/sticky/notes/7/reminder {"remind_at":"noon","lead_minutes":0}',
    () => erpapi.stickySetReminder(7, 'noon', '0'),
  ],
  [
    'POST /api/sticky/notes/7/share {"receiver_id":3,"receiver_email":"","receiver_name":"","permission":"edit","as_task":1}',
    () => erpapi.stickyShare(7, { id: 3 }, { asTask: true, permission: 'view' }),
  ],
  ['POST /api/erpapp/automations/7/run {"dry_run":true}', () => erpapi.erpAutomationRun(7)],
  ['POST /api/materialreturn {}', () => erpapi.erpMrSave(0, {})],
  ['POST /api/materialreturn/12 {}', () => erpapi.erpMrSave('012', {})],
])('sends %s', async (expected, call) => {
  await call();
  // Comparing the whole list also shows that the call made no second request.
  expect(sent()).toEqual([expected]);
});

it('sends an idempotency key and a content type only when there is one', async () => {
  await erpapi.erpReceiptPost({ amount: 5 }, 'op-1');
  // An empty key counts as no key, so the header is absent and not blank. Joining a chat has no
  // body and therefore no content type either.
  await erpapi.erpReceiptPost({ amount: 5 }, '');
  await erpapi.erpChatJoin(7);
  expect(
    server.requests.map(({ headers }) => [headers['idempotency-key'], headers['content-type']]),
  ).toEqual([
    ['op-1', 'application/json'],
    [undefined, 'application/json'],
    [undefined, undefined],
  ]);
});

it('keeps a password in the query out of error reports', async () => {
  // The two failures differ: one is a 502 with a body that is not JSON, the other a connection
  // that breaks before any reply. Both lead to a report.
  server.next({ status: 502, text: 'Bad gateway' }, { broken: 'before' });
  await erpapi.erpDeleteShow(7, 'hunter 2');
  await erpapi.erpDeleteAppointment(7, 'hunter 2');
  expect(sent()[0]).toBe('DELETE /api/erpapp/shows/7?password=hunter%202');
  // Without this count, the next check would also pass if nothing had been reported.
  expect(reportError).toHaveBeenCalledTimes(2);
  expect(JSON.stringify(vi.mocked(reportError).mock.calls)).not.toContain('hunter');
});

// A question about sold goods sets `in_stock` to false, in either language and in any case. Null
// counts as not given, but an explicit true wins. "unsold" and "resold" don't count as the word,
// so the field is left out.
it.each([
  [{ text: 'What was SOLD today?' }, false],
  [{ text: 'kya bik gaya', in_stock: null }, false],
  [{ text: 'kya bik gaya', in_stock: true }, true],
  [{ text: 'unsold and resold rings' }, undefined],
])('asks the AI %j with in_stock %s', async (request, inStock) => {
  await erpapi.erpAiAsk(request);
  expect(JSON.parse(server.last()?.body ?? '').in_stock).toBe(inStock);
});

describe('URLs', () => {
  // The token goes only to the ERP's own host: an absolute URL comes back unchanged, without width
  // or token. A path that already has a query is extended with `&`. A weight of 0 adds no
  // parameter, and a stock id that is not a number gives ''.
  it.each<[string, () => string]>([
    [
      `${BASE}/api/erpapp/stock-photo?stock_id=7&w=320&token=st%26ff`,
      () => erpapi.erpStockPhotoUrl(7, 320),
    ],
    ['', () => erpapi.erpStockPhotoUrl('ring')],
    [`${BASE}/img?id=7&w=320&token=st%26ff`, () => erpapi.erpPhotoSrc('/img?id=7', 320)],
    [`${BASE}/.other.test/a.jpg?token=st%26ff`, () => erpapi.erpPhotoSrc('.other.test/a.jpg')],
    ['HTTPS://other.test/a.jpg', () => erpapi.erpPhotoSrc('HTTPS://other.test/a.jpg', 320)],
    [`${BASE}/api/erpapp/rpt/loss-report/img?id=7`, () => erpapi.erpLossImgUrl('img.php?id=7')],
    ['', () => erpapi.erpLossImgUrl('img.php')],
    [
      `${BASE}/api/docbuilder/quotation/12/print?token=st%26ff&remarks=1&form=breakdown`,
      () => erpapi.erpExhibitionDocPdfUrl('Proforma', 12, true, 0, 'breakdown'),
    ],
    [
      `${BASE}/api/docbuilder/normalpo/12/print?token=st%26ff&remarks=0&weight=net`,
      () => erpapi.erpExhibitionDocPdfUrl('PO', 12, false, 'net'),
    ],
  ])('builds "%s"', (expected, build) => expect(build()).toBe(expected));

  // The issued document is printed only if both numbers match after trimming. A different number,
  // `success: false` or an empty number on both sides leads to the draft.
  it.each<[Reply, string, string]>([
    [{ json: { invno: ' S-12 ' } }, 'S-12', '/api/docbuilder/sales/12/print'],
    [{ json: { doc_number: 'S-12' } }, 'S-12 ', '/api/docbuilder/sales/12/print'],
    [{ json: { invno: 'S-13' } }, 'S-12', '/api/erpapp/drafts/12/print'],
    [{ json: { invno: 'S-12', success: false } }, 'S-12', '/api/erpapp/drafts/12/print'],
    [{ json: {} }, '', '/api/erpapp/drafts/12/print'],
  ])('prints %j, expected as "%s", at %s', async (reply, number, path) => {
    server.next(reply);
    // Only the path is compared, since it alone tells a draft from an issued document.
    expect(new URL(await erpapi.erpDocPdfUrlFor('sale', 12, number)).pathname).toBe(path);
  });
});

describe('the team chat', () => {
  // A reply with its list gets `success: true` unless it already says otherwise, and an error
  // passes through unchanged. A relative upload URL gets the server's address, an absolute one
  // stays as it is.
  it.each<[object, () => unknown, object]>([
    [{ conversations: [], unread: 3 }, erpapi.erpChat, { success: true, conversations: [] }],
    [{ error: 'No' }, erpapi.erpChat, { error: 'No' }],
    [
      { messages: [], more: 1 },
      () => erpapi.erpChatMessages(7),
      { success: true, messages: [], more: 1 },
    ],
    [
      { messages: [], success: false },
      () => erpapi.erpChatMessages(7),
      { success: false, messages: [] },
    ],
    [{ url: '/f/1.pdf' }, () => erpapi.erpChatUpload({}), { url: `${BASE}/f/1.pdf` }],
    [{ url: 'https://cdn.test/1' }, () => erpapi.erpChatUpload({}), { url: 'https://cdn.test/1' }],
  ])('reads %j', async (json, call, expected) => {
    server.next({ json });
    expect(await call()).toEqual(expected);
  });

  it('registers the push token under its provider, if there is one', async () => {
    // A rejected token request counts as having no token, so the result is `ok: false`. The two
    // providers expected at the end show that this attempt sent nothing.
    connectPush(() => Promise.reject(new Error('Denied')));
    expect(await erpapi.erpChatPushRegister()).toEqual({ ok: false });
    for (const token of ['ExponentPushToken[a]', 'raw']) {
      connectPush(async () => token);
      await erpapi.erpChatPushRegister('android');
    }
    expect(server.requests.map(({ body }) => JSON.parse(body).provider)).toEqual(['expo', 'fcm']);
  });
});
