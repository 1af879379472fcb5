/*
 * Checks the cache of public responses: its lifetime, its limits on size and number, how it is
 * cleared, and how it behaves when storage fails. Each test loads a fresh copy of the cache over
 * one shared `keyValue`, so that what is held in memory can be told apart from what is persisted.
 * Storage is emptied before each test.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { keyValue } from '@/platform/store';

const ENTRY = 'qv_api_public_cache_v2:';
/**
 * Doesn't begin with `ENTRY`, so a filter on that prefix finds the responses without the index.
 */
const INDEX = 'qv_api_public_cache_index_v2';
const DAY = 24 * 60 * 60 * 1000;

/** Simulates an app restart that keeps the persisted storage. */
async function start() {
  vi.resetModules();
  // Hands the same store object to the fresh module; only the module's own memory is lost.
  vi.doMock('@/platform/store', () => ({ keyValue }));
  return import('./publicCache');
}

beforeEach(async () => {
  vi.useRealTimers();
  await keyValue.multiRemove(await keyValue.getAllKeys());
});

it('keeps a response across restarts for a day', async () => {
  // Only `Date` is faked, so timers that the storage may need still run.
  vi.useFakeTimers({ toFake: ['Date'], now: 1_000_000 });
  const { writeCache, readCache } = await start();
  await writeCache('/a', { name: 'Shop' });
  const next = await start();
  vi.setSystemTime(1_000_000 + DAY - 1);
  expect(await next.readCache('/a')).toEqual({ at: 1_000_000, body: { name: 'Shop' } });
  // At an age of exactly one day the entry has expired; one millisecond earlier it was still
  // returned. The three copies are the writer, one that has already read the entry, and one that
  // starts after it expired.
  vi.setSystemTime(1_000_000 + DAY);
  const late = await start();
  expect([await readCache('/a'), await next.readCache('/a'), await late.readCache('/a')]).toEqual([
    null,
    null,
    null,
  ]);
});

it('caches only successful objects and arrays within the size limit', async () => {
  const { writeCache, readCache } = await start();
  // The length of the entry around the text, so the two long bodies come to exactly 409,601
  // characters, one too many, and 409,600, which still fits.
  const overhead = JSON.stringify({ at: Date.now(), body: { a: '' } }).length;
  const bodies = [{ success: false }, null, 5, 'a', { a: 'x'.repeat(409_601 - overhead) }];
  for (const body of bodies) await writeCache('/a', body);
  expect(await readCache('/a')).toBeNull();
  for (const body of [[1], { a: 'x'.repeat(409_600 - overhead) }]) {
    await writeCache('/a', body);
    expect((await readCache('/a'))?.body).toEqual(body);
  }
});

it('keeps the newest 60 responses, even with a corrupt index', async () => {
  await keyValue.setItem(INDEX, '["qv_api');
  const { writeCache, readCache } = await start();
  for (let i = 0; i < 60; i += 1) await writeCache(`/${i}`, { i });
  // Writing "/0" again makes it the newest, so "/60" and "/61" push out "/1" and "/2". That leaves
  // "/3" to "/59" and these three, 60 in all. Writing them at once also shows that no update of
  // the index is lost.
  await Promise.all([
    writeCache('/0', { again: true }),
    writeCache('/60', {}),
    writeCache('/61', {}),
  ]);
  expect([await readCache('/1'), await readCache('/2')]).toEqual([null, null]);
  expect((await readCache('/0'))?.body).toEqual({ again: true });
  const persisted = (await keyValue.getAllKeys()).filter((key) => key.startsWith(ENTRY));
  expect(persisted.sort()).toEqual(JSON.parse((await keyValue.getItem(INDEX)) ?? '').sort());
  expect(persisted).toHaveLength(60);
});

it('clears its own keys and no others', async () => {
  const { writeCache, readCache, clearCache } = await start();
  // The first two have other prefixes than today's keys, and "/lost" is in no index, yet all three
  // must go. Only "qv_lang" isn't the cache's.
  for (const key of ['qv_api_cache:/a', 'qv_api_cache_index', `${ENTRY}/lost`, 'qv_lang']) {
    await keyValue.setItem(key, '{}');
  }
  await writeCache('/a', {});
  // Not awaited, so the write may still be under way when clearing starts, and must not bring its
  // entry back.
  void writeCache('/b', {});
  await clearCache();
  expect([await readCache('/a'), await readCache('/b')]).toEqual([null, null]);
  expect(await keyValue.getAllKeys()).toEqual(['qv_lang']);
});

it('never rejects when storage fails', async () => {
  const { writeCache, readCache, clearCache } = await start();
  for (const name of ['getItem', 'setItem', 'multiRemove', 'getAllKeys'] as const) {
    vi.spyOn(keyValue, name).mockRejectedValue(new Error('disk full'));
  }
  await writeCache('/a', { a: 1 });
  // Nothing could be persisted, so this answer comes from memory, which clearing must empty even
  // though removal from storage fails.
  expect((await readCache('/a'))?.body).toEqual({ a: 1 });
  expect(await readCache('/b')).toBeNull();
  await clearCache();
  expect(await readCache('/a')).toBeNull();
});
