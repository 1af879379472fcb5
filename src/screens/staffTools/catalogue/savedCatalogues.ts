/** The catalogues saved on the device: a list of records, and a PDF file for each. Nothing throws. */
import { userHash, type SavedRecord } from '@/context/access/savedRecords';
import { asList, asNumber, asRecord, asText } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';
import { copyToDocuments, deleteFile, fileExists } from '@/platform/files';
import { readExhibitionItem, type ExhibitionItem } from '@/screens/staffPieces';

const FOLDER = 'catalogues';
const MAX_CATALOGUES = 60;

/** What is needed to render a catalogue. */
export interface CatalogueContent {
  items: readonly ExhibitionItem[];
  withPrice: boolean;
  withCerts: boolean;
  /** The code of the formula that priced the pieces; '' for none. */
  formula: string;
}

export interface SavedCatalogue extends CatalogueContent, SavedRecord {
  id: string;
  title: string;
  /** '' when no copy of the PDF could be stored. */
  uri: string;
  savedAt: string;
  count: number;
}

function readCatalogue(value: unknown): SavedCatalogue | null {
  const record = asRecord(value);
  const id = asText(record.id);
  if (!id) return null;
  const items = asList(record.items, readExhibitionItem);
  return {
    id,
    title: asText(record.title) || 'Catalogue',
    uri: asText(record.uri),
    savedAt: asText(record.savedAt),
    count: asNumber(record.count, items.length),
    withPrice: record.withPrice !== false,
    withCerts: record.withCerts === true,
    formula: asText(record.formula),
    items,
    savedBy: asText(record.savedBy),
  };
}

const STORED_FIELDS = [
  'id',
  'name',
  'item_code',
  'design',
  'price',
  'currency',
  'thumbnail',
  'gross_wt',
  'materials',
] as const;

const storedItem = (item: ExhibitionItem) =>
  Object.fromEntries(STORED_FIELDS.map((field) => [field, item[field]]));

/** Changes the list, then deletes the files of the removed records. */
async function updateList(change: (records: unknown[]) => unknown[]): Promise<boolean> {
  let dropped: unknown[] = [];
  const stored = await deviceStorage.savedCatalogues.update((records) => {
    const kept = change(records);
    dropped = records.filter((record) => !kept.includes(record));
    return kept;
  });
  if (!stored) return false;
  await Promise.all(asList(dropped, readCatalogue).map(({ uri }) => uri && deleteFile(uri)));
  return true;
}

/** Newest first. */
export const listCatalogues = async (): Promise<SavedCatalogue[]> =>
  asList(await deviceStorage.savedCatalogues.read(), readCatalogue);

let lastSavedAt = 0;

export async function saveCatalogue({
  title,
  uri: source,
  items = [],
  withPrice = true,
  withCerts = false,
  formula = '',
  savedBy = userHash(),
}: Partial<CatalogueContent & SavedRecord> & {
  title?: string;
  uri?: string;
}): Promise<SavedCatalogue> {
  // Two saves in one millisecond would share an id and a file.
  lastSavedAt = Math.max(Date.now(), lastSavedAt + 1);
  const id = `cat_${lastSavedAt}`;
  const uri = source ? await copyToDocuments(source, FOLDER, `${id}.pdf`).catch(() => '') : '';
  const catalogue = {
    id,
    title: title || 'Catalogue',
    uri,
    savedAt: new Date().toISOString(),
    count: items.length,
    withPrice,
    withCerts,
    formula,
    items,
    savedBy,
  };
  const record = { ...catalogue, items: items.map(storedItem) };
  const isListed = await updateList((records) => [record, ...records].slice(0, MAX_CATALOGUES));
  if (isListed) return catalogue;
  // Without a record, the copy would never be deleted.
  if (uri) await deleteFile(uri);
  return { ...catalogue, uri: '' };
}

export async function deleteCatalogue(id: string): Promise<void> {
  await updateList((records) => records.filter((record) => asRecord(record).id !== id));
}

/** The stored PDF's URI; '' when it has gone. */
export const catalogueFile = async (record?: SavedCatalogue | null): Promise<string> =>
  record?.uri && (await fileExists(record.uri)) ? record.uri : '';
