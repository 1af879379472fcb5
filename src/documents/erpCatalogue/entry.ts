/** The catalogues that are saved on the device. */
import { asId, asList, asNumber, asRecord, asText, firstText, type Id } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';

import { pieceRow, type CatalogueRow } from './rows';

export interface CatalogueContact {
  phone: string;
  email: string;
  website: string;
  address: string;
}

export interface CatalogueEntry {
  /** The creation time in milliseconds; "srv:<server id>" when only the server knows it. */
  id: string;
  name: string;
  /** ISO 8601, or as the server wrote it. */
  date: string;
  count: number;
  ids?: (Id | null)[];
  items: CatalogueRow[];
  withPrice?: boolean;
  cur?: string;
  contact?: Partial<CatalogueContact>;
  brand?: string;
  logo?: string;
  /** The local PDF, or "". */
  file: string;
  /** The page of a rebuilt catalogue, kept for printing it again, or "". */
  html: string;
  server_id?: Id;
  /** Absolute, or relative to the ERP server. */
  file_url?: string;
  file_name?: string;
  user_id?: Id;
  /** Why the upload after the build failed. */
  sync_error?: string;
  /** The server has listed it. */
  remote?: boolean;
}

const stored = deviceStorage.staffCatalogues;
export const CATALOGUE_KEY = stored.name;

function readEntry(value: unknown): CatalogueEntry | null {
  const entry = asRecord(value);
  const id = asText(entry.id);
  if (!id) return null;
  return {
    ...entry,
    id,
    name: asText(entry.name),
    date: asText(entry.date),
    count: asNumber(entry.count),
    items: asList(entry.items, pieceRow),
    cur: asText(entry.cur) || undefined,
    file: asText(entry.file),
    html: asText(entry.html),
    server_id: asId(entry.server_id) ?? undefined,
    file_url: asText(entry.file_url) || undefined,
  };
}

/** Newest first. */
export const loadSaved = async (): Promise<CatalogueEntry[]> =>
  asList(await stored.read(), readEntry);

/** Changes the latest stored list, because builds, uploads and deletions may overlap. */
export async function changeSaved(
  change: (list: CatalogueEntry[]) => CatalogueEntry[],
): Promise<void> {
  await stored.update((items) => change(asList(items, readEntry)));
}

export const storeSaved = (list: CatalogueEntry[]) => changeSaved(() => list);

export const patchSaved = (
  matches: (entry: CatalogueEntry) => boolean,
  fields: Partial<CatalogueEntry>,
) => changeSaved((list) => list.map((entry) => (matches(entry) ? { ...entry, ...fields } : entry)));

export const hasServerId = ({ server_id }: CatalogueEntry, id: Id | undefined) =>
  server_id !== undefined && String(server_id) === String(id);

/** The stem of a file name. */
export const slug = (text?: string | null): string =>
  (text ?? '')
    .replace(/[^\w-]+/g, '_')
    .replace(/^_+|_+$/g, '')
    .slice(0, 40) || 'catalogue';

export function contactFrom(config: unknown): CatalogueContact {
  const part = (name: string) => asRecord(asRecord(config)[name]);
  const [settings, store, app] = [part('settings'), part('store'), part('app')];
  const own = (field: string) => firstText(settings, `company_${field}`) || firstText(store, field);
  return {
    phone: own('phone') || firstText(settings, 'support_phone', 'contact_phone'),
    email: own('email') || firstText(settings, 'support_email'),
    website: own('website') || firstText(app, 'website'),
    address: own('address'),
  };
}
