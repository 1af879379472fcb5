/*
 * Runs the catalogue list, its PDFs and their delivery against a local test server, with printing
 * and blob storage mocked in memory. A test queues its replies in the order in which the code will
 * ask for them, calls the real functions, then looks at the saved list, the requests received or
 * the device log. Setup before each test empties the list and the documents and sets the ERP token
 * `staff`, which later turns up in URLs and headers.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { setErpToken } from '@/net/erp';
import { resetDevice } from '@/platform/device';
import { eventually } from '@test/eventually';
import { startTestServer, type Reply } from '@test/server';

import { sendToChatUser, shareEntry, uploadEntry } from './delivery';
import { loadSaved, storeSaved, type CatalogueEntry } from './entry';
import { ensureLocalFile, entryToDataUrl } from './files';
import { pieceRow } from './rows';
import { buildAndSaveCatalogue, deleteEntry, loadAllCatalogues, syncLocalToServer } from './store';
import { resolveAttachment } from '../mail/attachments';
import { aiComposeEmail } from '../mail/draft';
import { sendEmail } from '../mail/send';

// Vitest moves `vi.mock` above the imports, so the factory imports the test server itself instead
// of using a binding from the top.
vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));
vi.mock('@/diagnostics/errors');
// Naming the row count in the page lets a test tell from the PDF's content how many rows it was
// made from.
vi.mock('./page', () => ({ buildHtml: async (rows: unknown[]) => `${rows.length} rows` }));

// A "PDF" holds the text of its page, and the document directory is a map.
vi.mock('@/platform/print', () => ({
  printToFile: async (page: string) => ({ uri: URL.createObjectURL(new Blob([page])) }),
}));
/**
 * `vi.hoisted` creates the map early enough for the mock factory below, which is moved above
 * ordinary constants.
 */
const documents = vi.hoisted(() => new Map<string, Blob>());
vi.mock('@/platform/browser/blobs', async (original) => ({
  ...(await original<object>()),
  readBlob: async (uri: string) => documents.get(uri) ?? (await fetch(uri)).blob(),
  withDocuments: async (send: (store: object) => unknown) =>
    send({
      put: (blob: Blob, uri: string) => documents.set(uri, blob),
      delete: (uri: string) => documents.delete(uri),
    }),
}));

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => (server = await startTestServer()));
beforeEach(async () => {
  server.reset();
  resetDevice();
  documents.clear();
  await storeSaved([]);
  await setErpToken('staff');
});
afterAll(() => server.close());

/**
 * By default it has no server id, file, page or rows, so a test names exactly the source it wants
 * used.
 */
const entry = (fields: Partial<CatalogueEntry> = {}): CatalogueEntry => ({
  id: '1',
  name: 'Diwali 26',
  date: '2026-10-01',
  count: 1,
  items: [],
  file: '',
  html: '',
  ...fields,
});
const onServer = entry({ server_id: 7, file_url: 'files/7.pdf' });
const saved = (id: number): Reply => ({
  json: { success: true, id, file_url: `/files/${id}.pdf` },
});
const file = (type: string, status = 200): Reply => ({
  status,
  text: 'server copy',
  headers: { 'content-type': type },
});
const contentOf = async (source: CatalogueEntry) =>
  atob((await entryToDataUrl(await ensureLocalFile(source))).dataUrl.split(',')[1] ?? '');
/**
 * The body is read as one character per byte; going back through latin1 lets the dash and other
 * multi-byte characters decode as UTF-8.
 */
const sentBody = (index: number) =>
  JSON.parse(Buffer.from(server.requests[index]?.body ?? '', 'latin1').toString());

describe('the list', () => {
  it('keeps overlapping builds and a sync, and uploads each catalogue once', async () => {
    await storeSaved([entry()]);
    server.next(saved(1), saved(2), saved(3));
    const build = () => buildAndSaveCatalogue({ name: ' A/B ', items: [{ id: 5 }] });
    // Two builds and one stored entry make three uploads. Which gets which id depends on timing,
    // hence the sort. The second sync must find nothing left, or a fourth request would show.
    const [first] = await Promise.all([build(), syncLocalToServer(), build()]);
    await syncLocalToServer();
    const list = await loadSaved();
    expect(first.file).toMatch(/catalogues\/A_B_\d+\.pdf$/);
    expect(list.map(({ server_id }) => server_id).sort()).toEqual([1, 2, 3]);
    expect(new Set(list.map(({ id }) => id)).size).toBe(3);
    expect(server.requests).toHaveLength(3);
  });

  it.each<[Reply, string]>([
    [{ status: 413, json: { error: 'Too large' } }, 'Too large'],
    [{ json: { success: false } }, 'server'],
    [{ broken: 'before' }, 'offline'],
  ])('records the failed upload %j, which a sync repeats', async (reply, sync_error) => {
    server.next(reply, saved(4));
    await buildAndSaveCatalogue({});
    // The build can resolve before its upload has failed, so the saved list is polled.
    await eventually(async () => expect(await loadSaved()).toMatchObject([{ sync_error }]));
    expect(await syncLocalToServer()).toBe(true);
    expect((await loadSaved())[0]).not.toHaveProperty('sync_error');
  });

  it("merges with the server's, and stands alone without it", async () => {
    // `'7'` and 7 must count as the same catalogue, which takes the server's name but keeps the
    // local file. Entry 2 stays though the server doesn't list it, and the result runs from the
    // newest date to the oldest.
    await storeSaved([
      entry({ server_id: '7', file: 'mine.pdf' }),
      entry({ id: '2', server_id: 6, date: '2026-12' }),
    ]);
    const catalogues = [
      { id: 7, name: 'Renamed' },
      { id: 8, date: '2026-11' },
    ];
    server.next({ json: { success: true, catalogues } }, { status: 500, json: {} });
    expect(await loadAllCatalogues()).toMatchObject([
      { id: '2' },
      { id: 'srv:8' },
      { id: '1', name: 'Renamed', file: 'mine.pdf', remote: true },
    ]);
    // This load gets the 500 reply: the two saved entries remain, without `srv:8`, and neither is
    // marked as remote.
    expect((await loadAllCatalogues()).map(({ remote }) => remote)).toEqual([undefined, undefined]);
  });

  it('loses an entry only once the server has deleted it', async () => {
    await storeSaved([onServer]);
    server.next({ broken: 'before' });
    await expect(deleteEntry(onServer)).rejects.toThrow('Unable to connect');
    expect(await loadSaved()).toHaveLength(1);
    expect(await deleteEntry(onServer)).toEqual([]);
  });
});

describe('the PDF', () => {
  it('comes from the folder, the server, the page or the rows, in that order', async () => {
    // The saved path points to an old folder; the file is found by its name in the present one.
    documents.set('file:///documents/catalogues/a.pdf', new Blob(['moved']));
    expect(await contentOf({ ...onServer, file: 'file:///old/a.pdf' })).toBe('moved');
    // One reply per call: the first is a PDF, the second JSON, so the second call falls back to
    // the kept page.
    server.next(file('application/pdf'), file('application/json'));
    expect(await contentOf(onServer)).toBe('server copy');
    expect(await contentOf({ ...onServer, html: 'kept page' })).toBe('kept page');

    await storeSaved([onServer]);
    server.next({ json: { success: true, catalogue: { items: [{ id: 1 }, { id: 2 }] } } });
    // Nothing local is left, so the rows come from the server. The page built from them is kept in
    // the saved entry with the same server id, though its own id differs.
    expect(await contentOf(entry({ id: 'srv:7', server_id: '7' }))).toBe('2 rows');
    expect(await loadSaved()).toMatchObject([{ html: '2 rows' }]);
    await expect(ensureLocalFile(entry())).rejects.toThrow('no pieces left');
  });

  it.each([
    [file('text/plain', 401), 'You need to sign in again for the PDF.'],
    [file('application/json'), 'No PDF from the server (200).'],
    [file('text/html'), 'The server sent something that is not a PDF.'],
  ])('is not %j', async (reply, message) => {
    server.next(reply);
    await expect(entryToDataUrl(onServer)).rejects.toThrow(message);
  });

  it('is fetched with the token from the ERP only, and linked without it', async () => {
    server.always(file('application/pdf'));
    await entryToDataUrl(onServer);
    // This host begins with the ERP's address as text, so a plain prefix check would send it the
    // token.
    await entryToDataUrl(entry({ file_url: 'https://shop.test.evil.example/7.pdf' }));
    expect(server.requests.map(({ url, headers }) => [url, headers.authorization])).toEqual([
      ['https://shop.test/files/7.pdf?token=staff', 'Bearer staff'],
      ['https://shop.test.evil.example/7.pdf', undefined],
    ]);
    // `file_url` is set, so nothing is uploaded; removing the token leaves `?v=2&`, and the
    // dangling `&` goes too.
    const { url } = await uploadEntry(entry({ file_url: '/7.pdf?v=2&token=staff' }));
    expect(url).toBe('https://shop.test/7.pdf?v=2');
  });
});

describe('delivery', () => {
  const local = entry({ html: 'page' });

  it("opens the file under the catalogue's name", async () => {
    expect(await shareEntry(local)).toBe(true);
    expect(__device.log.at(-1)).toMatchObject({ action: 'open', name: 'Diwali 26.pdf' });
  });

  it('uploads for the team chat, and takes no error for a message', async () => {
    const chat = { json: { conversation: { id: 3 } } };
    // Three requests follow, upload, chat and message, which is why the body checked has index 2.
    server.next({ json: { url: '/up.pdf' } }, chat, { json: { message: { id: 1 } } });
    expect(await sendToChatUser(local, { id: 12 })).toBe(true);
    expect(sentBody(2)).toMatchObject({
      attachment_url: 'https://shop.test/up.pdf',
      attachment_name: 'Diwali_26.pdf',
    });
    // A reply can carry `message` next to `error`; the error must win. `onServer` has a file URL,
    // so no upload comes first.
    server.next(chat, { json: { error: 'Blocked', message: 'Blocked' } });
    await expect(sendToChatUser(onServer, { id: 12 })).rejects.toThrow('message not sent');
  });

  it('attaches it to a mail, or links it when the mail app takes over', async () => {
    expect(await resolveAttachment({ entry: local, uri: 'data:,other' })).toMatchObject({
      filename: 'Diwali_26.pdf',
      bytes: 6,
    });
    const link = 'https://shop.test/files/7.pdf';
    const mail = {
      to: 'a@x.in',
      subject: 'S',
      body: 'Hello',
      entry: { ...onServer, html: 'page' },
    };
    // The PDF is fetched, then the mail request gets a 404. Its body still shows the attachment;
    // the mail app gets the link in the text instead.
    server.next(file('application/pdf'), { status: 404, json: {} });
    expect(await sendEmail(mail)).toEqual({ via: 'mailto', link });
    expect(sentBody(1).attachments).toMatchObject([{ filename: 'Diwali_26.pdf' }]);
    expect(decodeURIComponent(String(__device.log.at(-1)?.url))).toContain(
      `Hello\n\nCatalogue PDF: ${link}`,
    );
  });

  it('drafts its mail, with prices unless told otherwise', async () => {
    server.always({ json: { success: true, reply: 'Dear client' } });
    const items = [pieceRow({ name: 'Halo', design: 'R1', karat: '18K', price: 1500 })];
    const options = { entry: entry({ items, cur: '$' }) };
    expect(await aiComposeEmail(options)).toEqual({
      subject: 'Jewellery catalogue — Diwali 26',
      body: 'Dear client',
    });
    // The same piece without its price: name, design and karat stay.
    await aiComposeEmail({ ...options, showPrices: false });
    expect(sentBody(0).message).toContain(
      '"Diwali 26" (1 pieces: Halo (R1) 18K – $1,500) as a PDF',
    );
    expect(sentBody(1).message).toContain('(1 pieces: Halo (R1) 18K) as a PDF');
  });
});
