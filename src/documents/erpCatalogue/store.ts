/** Builds and deletes catalogues, and keeps the device's list and the server's in step. */
import { createTaskQueue } from '@/lib/queue';
import { erpapi } from '@/net/erp';
import {
  asFlag,
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstText,
  type Fields,
} from '@/net/reading';
import { copyToDocuments, deleteFile, fileExists } from '@/platform/files';

import {
  changeSaved,
  hasServerId,
  loadSaved,
  patchSaved,
  slug,
  type CatalogueEntry,
} from './entry';
import { entryToDataUrl, FOLDER, pdfName } from './files';
import { buildHtml, type PageOptions } from './page';
import { activeSymbol, pieceRow } from './rows';
import { htmlToPdf } from '../pdf';

/** The most pieces that a caller should pick for a catalogue without asking the user. */
export const MAX_AUTO = 40;

interface NewCatalogue extends PageOptions {
  /** Stock rows. */
  items?: readonly unknown[];
  name?: string;
}

let lastId = 0;
/** Two builds may end within one millisecond. */
const newId = () => String((lastId = Math.max(Date.now(), lastId + 1)));

/** Resolves once the PDF is on the device; the upload continues in the background. */
export async function buildAndSaveCatalogue(catalogue: NewCatalogue): Promise<CatalogueEntry> {
  const { brand, logo, cur = activeSymbol(), withPrice = true, contact = {} } = catalogue;
  const items = asList(catalogue.items, pieceRow);
  const name = catalogue.name?.trim() || 'Catalogue';
  const printed = await htmlToPdf(
    await buildHtml(items, name, { brand, logo, cur, withPrice, contact }),
  );
  const id = newId();
  const file = await copyToDocuments(printed, FOLDER, `${slug(name)}_${id}.pdf`).finally(() =>
    deleteFile(printed),
  );
  const entry: CatalogueEntry = {
    id,
    name,
    date: new Date().toISOString(),
    count: items.length,
    ids: items.map((row) => row.id),
    items,
    withPrice,
    cur,
    contact,
    file,
    html: '',
  };
  await changeSaved((list) => [entry, ...list]);
  void enqueueUpload(async () => {
    const isThis = (saved: CatalogueEntry) => saved.id === id;
    // While this waited, a sync may have sent it, or the user deleted it.
    const isSent = (await loadSaved()).find(isThis)?.server_id !== undefined;
    if (!isSent && (await fileExists(file))) await patchSaved(isThis, await upload(entry));
  });
  return entry;
}

/** One at a time, or a sync would send a catalogue that is already on its way. */
const enqueueUpload = createTaskQueue();

async function upload(
  entry: CatalogueEntry,
): Promise<Pick<CatalogueEntry, 'server_id' | 'file_url' | 'sync_error'>> {
  const pdf = entry.file ? await entryToDataUrl(entry).catch(() => null) : undefined;
  if (pdf === null) return { sync_error: 'offline' };
  const response = await erpapi.erpCatalogueSave({
    name: entry.name,
    items: entry.items,
    pdfDataUrl: pdf?.dataUrl,
    file_name: pdfName(entry),
  });
  const server_id = asFlag(response.success) ? asId(response.id) : null;
  if (server_id !== null)
    return { server_id, file_url: asText(response.file_url), sync_error: undefined };
  if (response._network) return { sync_error: 'offline' };
  return { sync_error: asText(response.error) || `server ${response._status ?? ''}`.trim() };
}

/** Uploads what is only on the device; true when the server took any of it. */
export const syncLocalToServer = (): Promise<boolean> =>
  enqueueUpload(async () => {
    let hasSynced = false;
    for (const entry of await loadSaved()) {
      if (entry.server_id !== undefined) continue;
      const outcome = await upload(entry);
      if (outcome.sync_error) continue;
      await patchSaved(({ id }) => id === entry.id, outcome);
      hasSynced = true;
    }
    return hasSynced;
  });

function mergeWithSaved(record: Fields, list: readonly CatalogueEntry[]): CatalogueEntry | null {
  const server_id = asId(record.id);
  if (server_id === null) return null;
  const saved = list.find((entry) => hasServerId(entry, server_id));
  return {
    ...saved,
    id: saved?.id ?? `srv:${server_id}`,
    server_id,
    name: asText(record.name),
    date: asText(record.date) || saved?.date || new Date().toISOString(),
    count: asNumber(record.count) || saved?.count || 0,
    file_url: asText(record.file_url) || saved?.file_url || '',
    file_name: asText(record.file_name),
    user_id: asId(record.user_id) ?? undefined,
    items: saved?.items.length ? saved.items : asList(record.items, pieceRow),
    html: saved?.html ?? '',
    file: saved?.file ?? '',
    remote: true,
  };
}

/** The server's catalogues and the device's, newest first; only the device's when offline. */
export async function loadAllCatalogues({ all = false } = {}): Promise<CatalogueEntry[]> {
  const response = await erpapi.erpCatalogues(all ? { all: 1 } : undefined);
  // Read afterwards: an upload that ended meanwhile would otherwise be listed twice.
  const saved = await loadSaved();
  const records = asFlag(response.success) ? response.catalogues : [];
  const listed = asList(records, (record) => mergeWithSaved(asRecord(record), saved));
  const unlisted = saved.filter(
    (entry) => !listed.some(({ server_id }) => hasServerId(entry, server_id)),
  );
  return [...listed, ...unlisted].sort((a, b) => Number(a.date < b.date) - Number(a.date > b.date));
}

/** Removes nothing unless the server has deleted its copy. Returns the device's list. */
export async function deleteEntry(entry: CatalogueEntry): Promise<CatalogueEntry[]> {
  if (entry.server_id !== undefined) {
    const response = await erpapi.erpCatalogueDelete(entry.server_id);
    if (!asFlag(response.success))
      throw new Error(firstText(response, 'error', 'message') || 'server delete failed');
  }
  await changeSaved((list) => list.filter(({ id }) => id !== entry.id));
  if (entry.file) await deleteFile(entry.file);
  return loadSaved();
}
