import { beforeEach, expect, it, vi } from 'vitest';

import { keyValue } from '@/platform/store';

const ENTRY = 'qv_api_public_cache_v2:';
const INDEX = 'qv_api_public_cache_index_v2';
const DAY = 24 * 60 * 60 * 1000;

/** A new run of the app, with what the phone has kept. */
async function start() {
  vi.resetModules();
  vi.doMock('@/platform/store', () => ({ keyValue }));
  return import('./publicCache');
}

beforeEach(async () => {
  vi.useRealTimers();
  await keyValue.multiRemove(await keyValue.getAllKeys());
});

it('keeps an answer over a restart, for a day', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: 1_000_000 });
  const { writeCache, readCache } = await start();
  await writeCache('/a', { name: 'Shop' });
  const next = await start();
  vi.setSystemTime(1_000_000 + DAY - 1);
  expect(await next.readCache('/a')).toEqual({ at: 1_000_000, body: { name: 'Shop' } });
  vi.setSystemTime(1_000_000 + DAY);
  const late = await start();
  expect([await readCache('/a'), await next.readCache('/a'), await late.readCache('/a')]).toEqual([
    null,
    null,
    null,
  ]);
});

it('keeps only records and lists that are no failure and not too long', async () => {
  const { writeCache, readCache } = await start();
  const frame = JSON.stringify({ at: Date.now(), body: { a: '' } }).length;
  const answers = [{ success: false }, null, 5, 'a', { a: 'x'.repeat(409_601 - frame) }];
  for (const answer of answers) await writeCache('/a', answer);
  expect(await readCache('/a')).toBeNull();
  for (const answer of [[1], { a: 'x'.repeat(409_600 - frame) }]) {
    await writeCache('/a', answer);
    expect((await readCache('/a'))?.body).toEqual(answer);
  }
});

it('keeps the sixty answers written last, also after its index was damaged', async () => {
  await keyValue.setItem(INDEX, '["qv_api');
  const { writeCache, readCache } = await start();
  for (let i = 0; i < 60; i += 1) await writeCache(`/${i}`, { i });
  await Promise.all([
    writeCache('/0', { again: true }),
    writeCache('/60', {}),
    writeCache('/61', {}),
  ]);
  expect([await readCache('/1'), await readCache('/2')]).toEqual([null, null]);
  expect((await readCache('/0'))?.body).toEqual({ again: true });
  const kept = (await keyValue.getAllKeys()).filter((key) => key.startsWith(ENTRY));
  expect(kept.sort()).toEqual(JSON.parse((await keyValue.getItem(INDEX)) ?? '').sort());
  expect(kept).toHaveLength(60);
});

it('forgets everything of its own when cleared, and nothing else', async () => {
  const { writeCache, readCache, clearCache } = await start();
  for (const key of ['qv_api_cache:/a', 'qv_api_cache_index', `${ENTRY}/lost`, 'qv_lang']) {
    await keyValue.setItem(key, '{}');
  }
  await writeCache('/a', {});
  void writeCache('/b', {});
  await clearCache();
  expect([await readCache('/a'), await readCache('/b')]).toEqual([null, null]);
  expect(await keyValue.getAllKeys()).toEqual(['qv_lang']);
});

it('never fails, whatever the store does', async () => {
  const { writeCache, readCache, clearCache } = await start();
  for (const name of ['getItem', 'setItem', 'multiRemove', 'getAllKeys'] as const) {
    vi.spyOn(keyValue, name).mockRejectedValue(new Error('disk full'));
  }
  await writeCache('/a', { a: 1 });
  expect((await readCache('/a'))?.body).toEqual({ a: 1 });
  expect(await readCache('/b')).toBeNull();
  await clearCache();
  expect(await readCache('/a')).toBeNull();
});
