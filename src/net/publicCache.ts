/** The last good answers of public questions, for when the server can't be reached. */
import { keyValue } from '@/platform/store';

import { asList, asRecord } from './reading';

const ENTRY = 'qv_api_public_cache_v2:';
const INDEX = 'qv_api_public_cache_index_v2';
const FORMER = 'qv_api_cache';
const MOST_ENTRIES = 60;
const LIFE = 24 * 60 * 60 * 1000;
const LONGEST = 400 * 1024;

interface Entry {
  at: number;
  body: object;
}

const mirror = new Map<string, Entry>();
let turn: Promise<unknown> = Promise.resolve();

/** Changes wait for each other, so that none overtakes a clearing. A failing store is no matter. */
const inTurn = (change: () => Promise<void>) => (turn = turn.then(change).catch(() => undefined));

const isFresh = (entry: Entry) => Date.now() - entry.at < LIFE;

function parsed(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}

export async function readCache(address: string): Promise<Entry | null> {
  const key = ENTRY + address;
  const seen = mirror.get(key);
  if (seen) return isFresh(seen) ? seen : null;
  const { at, body } = asRecord(parsed(await keyValue.getItem(key).catch(() => null)));
  if (typeof at !== 'number' || typeof body !== 'object' || !body) return null;
  const entry = { at, body };
  if (!isFresh(entry)) return null;
  mirror.set(key, entry);
  return entry;
}

export async function writeCache(address: string, body: unknown): Promise<void> {
  if (typeof body !== 'object' || !body || asRecord(body).success === false) return;
  const key = ENTRY + address;
  const entry = { at: Date.now(), body };
  const text = JSON.stringify(entry);
  if (text.length > LONGEST) return;
  mirror.set(key, entry);
  await inTurn(async () => {
    await keyValue.setItem(key, text);
    const known = asList(parsed(await keyValue.getItem(INDEX)), String);
    const keys = [...known.filter((other) => other !== key), key];
    const dropped = keys.splice(0, Math.max(0, keys.length - MOST_ENTRIES));
    if (dropped.length) await keyValue.multiRemove(dropped);
    dropped.forEach((old) => mirror.delete(old));
    await keyValue.setItem(INDEX, JSON.stringify(keys));
  });
}

export async function clearCache(): Promise<void> {
  await inTurn(async () => {
    const ours = (await keyValue.getAllKeys()).filter((key) =>
      [ENTRY, INDEX, `${FORMER}:`, `${FORMER}_index`].some((start) => key.startsWith(start)),
    );
    if (ours.length) await keyValue.multiRemove(ours);
  });
  mirror.clear();
}
