/** Gets a catalogue's PDF from wherever it still is: the device, the server, or its rows. */
import { toBase64 } from '@/lib/base64';
import { withDeadline } from '@/net/deadline';
import { erpapi } from '@/net/erp';
import { erpUrl, getErpToken } from '@/net/erp/core';
import { asFlag, asList, asRecord } from '@/net/reading';
import {
  documentUri,
  download,
  fileExists,
  readBase64,
  readBody,
  writeTemporary,
} from '@/platform/files';

import { hasServerId, patchSaved, slug, type CatalogueEntry } from './entry';
import { buildHtml } from './page';
import { pieceRow } from './rows';
import { isErpUrl, isWebUrl, withErpToken } from '../erpStock/photos/urls';
import { hideToken } from '../fetchDoc';
import { htmlToPdf, PDF_MIME } from '../pdf';

/**
 * `mime` stays the PDF type even when `dataUrl` carries another one that the server declared, such
 * as application/octet-stream.
 */
export interface EntryPdf {
  dataUrl: string;
  filename: string;
  mime: string;
}

/** In the document directory. */
export const FOLDER = 'catalogues';
/**
 * Compared with the page's length in characters. The photos are embedded in it, so a long
 * catalogue can pass the limit; it is then saved with an empty `html` and has to be laid out from
 * its rows if its file is lost.
 */
const MAX_STORED_HTML = 1_500_000;
const DOWNLOAD_TIMEOUT_MS = 90_000;

/**
 * "Gold & Ruby" becomes "Gold_Ruby.pdf", and a blank name "catalogue.pdf".
 */
export const pdfName = ({ name }: CatalogueEntry) => `${slug(name)}.pdf`;

/** The server's copy, or "". */
export const serverUrlOf = ({ file_url = '' }: CatalogueEntry) =>
  !file_url || isWebUrl(file_url) ? file_url : erpUrl(file_url);

/** Holds the user's token, so it must never leave the device; share `uploadEntry`'s link. */
export const fileUrlOf = (entry: CatalogueEntry): string => withErpToken(serverUrlOf(entry));

/**
 * Reading the body happens inside the deadline too, so a transfer that stalls halfway is also
 * bounded.
 */
function fetchServerCopy(entry: CatalogueEntry) {
  const url = fileUrlOf(entry);
  const token = isErpUrl(url) && getErpToken();
  const headers = { Accept: PDF_MIME, ...(token && { Authorization: `Bearer ${token}` }) };
  return withDeadline(async (signal) => {
    // The address may carry the token, so a failed download goes through `hideToken` before its
    // error can reach a caller.
    const response = await download(url, { headers, signal }).catch(hideToken);
    const type = response.headers.get('content-type')?.split(';')[0]?.trim().toLowerCase() ?? '';
    if (response.status === 401) throw new Error('You need to sign in again for the PDF.');
    // JSON counts as a failure even with status 200, because it can't be the document.
    if (!response.ok || type.includes('json'))
      throw new Error(`No PDF from the server (${response.status}).`);
    // A missing content type is let through and reported as PDF below.
    if (type && !/pdf|octet-stream/.test(type))
      throw new Error('The server sent something that is not a PDF.');
    const bytes = await readBody(response).catch(() => null);
    if (!bytes) throw new Error('read failed');
    return { type: type || PDF_MIME, bytes };
  }, DOWNLOAD_TIMEOUT_MS);
}

/**
 * The id keeps catalogues of the same name apart: "Gold Rings" with server id 57 is written as
 * "Gold_Rings_57.pdf".
 */
async function downloadToCache(entry: CatalogueEntry) {
  const id = String(entry.server_id ?? entry.id).replace(/\W/g, '');
  return writeTemporary(`${slug(entry.name)}_${id}.pdf`, (await fetchServerCopy(entry)).bytes);
}

/** The document directory's path can change with an update, so the folder is searched too. */
async function findOnDevice(file: string) {
  if (!file || (await fileExists(file))) return file;
  const moved = await documentUri(FOLDER, file.slice(file.lastIndexOf('/') + 1));
  return (await fileExists(moved)) ? moved : '';
}

/** Fills in the rows from the server when the entry has none. */
export async function ensureItems(entry: CatalogueEntry): Promise<CatalogueEntry> {
  // An unsuccessful answer or an empty list gives back the same entry, so callers must still check
  // `items`.
  if (entry.items.length || entry.server_id === undefined) return entry;
  const response = await erpapi.erpCatalogue(entry.server_id);
  const items = asFlag(response.success)
    ? asList(asRecord(response.catalogue).items, pieceRow)
    : [];
  return items.length ? { ...entry, items, count: items.length } : entry;
}

async function rebuild(entry: CatalogueEntry): Promise<CatalogueEntry> {
  const filled = await ensureItems(entry);
  const { id, server_id, name, items } = filled;
  if (!items.length)
    throw new Error('This catalogue has no pieces left — it needs to be built again.');
  const page = await buildHtml(items, name || 'Catalogue', filled);
  const rebuilt = {
    file: await htmlToPdf(page),
    html: page.length < MAX_STORED_HTML ? page : '',
    items,
  };
  // An entry known only from the server's list may have another `id` than the saved one, hence the
  // match on either. An undefined `server_id` matches nothing.
  await patchSaved((saved) => saved.id === id || hasServerId(saved, server_id), rebuilt);
  return { ...filled, ...rebuilt };
}

/** Returns the entry with a `file` that exists. */
export async function ensureLocalFile(entry: CatalogueEntry): Promise<CatalogueEntry> {
  // Goes from the cheapest source to the dearest. A failed download counts as "no file", so the
  // kept page is tried next and the rows last. Only `rebuild` saves its result; the other paths
  // are just returned.
  const file =
    (await findOnDevice(entry.file)) ||
    (entry.file_url && (await downloadToCache(entry).catch(() => ''))) ||
    (entry.html && (await htmlToPdf(entry.html)));
  return file ? { ...entry, file } : rebuild(entry);
}

export async function entryToDataUrl(entry: CatalogueEntry): Promise<EntryPdf> {
  const pdf = { filename: pdfName(entry), mime: PDF_MIME };
  // When only the server has the PDF, its bytes are encoded straight from memory without a
  // temporary file, and a failed download rejects.
  if (entry.file_url && !entry.file && !entry.html) {
    const { type, bytes } = await fetchServerCopy(entry);
    return { ...pdf, dataUrl: `data:${type};base64,${toBase64(bytes)}` };
  }
  const { file } = await ensureLocalFile(entry);
  return { ...pdf, dataUrl: `data:${PDF_MIME};base64,${await readBase64(file)}` };
}
