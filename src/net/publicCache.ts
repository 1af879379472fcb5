/** The last successful response of each public GET, served when the server is unreachable. */
import { keyValue } from '@/platform/store';

import { asList, asRecord } from './reading';

const ENTRY_PREFIX = 'qv_api_public_cache_v2:';
const INDEX_KEY = 'qv_api_public_cache_index_v2';
const LEGACY_PREFIX = 'qv_api_cache';
const MAX_ENTRIES = 60;
const TTL_MS = 24 * 60 * 60 * 1000;
/**
 * Counts UTF-16 code units of the serialized entry, not bytes: 409,600.
 */
const MAX_ENTRY_LENGTH = 400 * 1024;

interface CachedResponse {
  at: number;
  body: object;
}

/**
 * Keyed by the prefixed storage key, not the bare URL, so that `touchIndex` can evict the same
 * keys from memory and storage.
 */
const memoryCache = new Map<string, CachedResponse>();
let lastWrite: Promise<unknown> = Promise.resolve();

/** Writes are serialized so that none overtakes a clear. Storage errors are ignored. */
const enqueueWrite = (write: () => Promise<void>) =>
  (lastWrite = lastWrite.then(write).catch(() => undefined));

const isFresh = (entry: CachedResponse) => Date.now() - entry.at < TTL_MS;

function parseJson(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}

export async function readCache(url: string): Promise<CachedResponse | null> {
  const key = ENTRY_PREFIX + url;
  const cached = memoryCache.get(key);
  // An expired entry in memory ends the lookup, since storage holds no newer copy.
  if (cached) return isFresh(cached) ? cached : null;
  const { at, body } = asRecord(parseJson(await keyValue.getItem(key).catch(() => null)));
  // A missing or corrupt entry has become `{}` by now, so both fields are undefined and it counts
  // as a miss.
  if (typeof at !== 'number' || typeof body !== 'object' || !body) return null;
  const entry = { at, body };
  if (!isFresh(entry)) return null;
  memoryCache.set(key, entry);
  return entry;
}

export async function writeCache(url: string, body: unknown): Promise<void> {
  // Only a literal `false` bars a record. A list has no `success` field and is cached.
  if (typeof body !== 'object' || !body || asRecord(body).success === false) return;
  const key = ENTRY_PREFIX + url;
  const entry = { at: Date.now(), body };
  const text = JSON.stringify(entry);
  if (text.length > MAX_ENTRY_LENGTH) return;
  // Set before the queued write, so the entry can be read at once, even if storage fails.
  memoryCache.set(key, entry);
  await enqueueWrite(async () => {
    await keyValue.setItem(key, text);
    await touchIndex(key);
  });
}

/** Marks `key` as the newest entry and evicts the oldest ones over the limit. */
async function touchIndex(key: string) {
  // Reads, changes and rewrites the index, so this must run inside `enqueueWrite`; two overlapping
  // runs could lose a key.
  const index = asList(parseJson(await keyValue.getItem(INDEX_KEY)), String);
  const keys = [...index.filter((other) => other !== key), key];
  // The oldest write comes first. With 61 keys, `splice(0, 1)` takes out one and leaves 60; with
  // 60 or fewer it takes none.
  const evicted = keys.splice(0, Math.max(0, keys.length - MAX_ENTRIES));
  if (evicted.length) await keyValue.multiRemove(evicted);
  evicted.forEach((old) => memoryCache.delete(old));
  await keyValue.setItem(INDEX_KEY, JSON.stringify(keys));
}

export async function clearCache(): Promise<void> {
  await enqueueWrite(async () => {
    // Scans the stored keys instead of the index, so entries that the index has lost are removed
    // too.
    const cacheKeys = (await keyValue.getAllKeys()).filter((key) =>
      [ENTRY_PREFIX, INDEX_KEY, `${LEGACY_PREFIX}:`, `${LEGACY_PREFIX}_index`].some((prefix) =>
        key.startsWith(prefix),
      ),
    );
    if (cacheKeys.length) await keyValue.multiRemove(cacheKeys);
  });
  memoryCache.clear();
}
