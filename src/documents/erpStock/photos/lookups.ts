/** Finds a stock item's photos. A failed lookup counts as one without photos. */
import { createTaskQueue } from '@/lib/queue';
import { erpapi } from '@/net/erp';
import { asFlag, asList, asRecord, asText, firstText, type Id } from '@/net/reading';

export async function photoPaths(query: { stock_id: Id } | { item_id: Id }): Promise<string[]> {
  const response = await erpapi.erpStockPhotos(query);
  return asFlag(response.success) ? asList(response.images, (path) => asText(path) || null) : [];
}

async function fetchPhotosNow(stockId: number) {
  const paths = await photoPaths({ stock_id: stockId });
  return paths.length ? paths : photoPaths({ item_id: stockId });
}

// A long list mounts many thumbnails at once.
const enqueue = createTaskQueue(4);

/** Asks the server every time, through the queue. */
export const fetchPhotos = (stockId: number): Promise<string[]> =>
  enqueue(() => fetchPhotosNow(stockId));

const photoLists = new Map<number, string[] | Promise<string[]>>();

/** The first photo's path, or "". Each stock item is looked up once while the app runs. */
export async function firstPhoto(stockId = 0): Promise<string> {
  if (!(stockId > 0)) return '';
  const lookup = photoLists.get(stockId) ?? fetchPhotos(stockId);
  photoLists.set(stockId, lookup);
  const paths = await lookup;
  photoLists.set(stockId, paths);
  return paths[0] ?? '';
}

/** What `firstPhoto` has found, if its lookup has ended. */
export function knownPhotos(stockId = 0): string[] | undefined {
  const paths = photoLists.get(stockId);
  return Array.isArray(paths) ? paths : undefined;
}

const codeImages = new Map<string, Promise<string>>();

async function fetchCodeImage(code: string) {
  const response = await erpapi.erpJewelleryItem(code);
  if (!asFlag(response.success)) return '';
  const item = asRecord(response.item || response.row || response.data || response);
  return firstText(item, 'image', 'thumbnail', 'foto_url');
}

/** An item's image URL, or "". Each code is looked up once while the app runs. */
export async function photoByCode(code?: Id | null): Promise<string> {
  const key = asText(code).trim();
  if (!key) return '';
  const lookup = codeImages.get(key) ?? fetchCodeImage(key);
  codeImages.set(key, lookup);
  return lookup;
}
