/*
 * Tests the event queue, the property filter and the first-seen check without real time,
 * randomness or network. The queue reads `now` and `result` through callbacks, so a test can move
 * the clock or change the outcome of sending halfway through. `batches` collects the event ids of
 * each send.
 */
import { beforeEach, expect, it } from 'vitest';

import type { StorageEntry } from '@/platform/deviceStorage';

import { cleanProps, createOnce, createQueue, type SendResult } from './queue';

const DAY = 24 * 3_600_000;
let now = 10 * DAY;
let result: SendResult = 'ok';
let batches: string[][] = [];
beforeEach(() => {
  now = 10 * DAY;
  result = 'ok';
  batches = [];
});

function memoryStorage(value: readonly unknown[] | null = null): StorageEntry<readonly unknown[]> {
  return {
    name: 'events',
    read: async () => value,
    // Stores a copy, so later changes to the queue's own list can't alter what was saved.
    write: async (list) => void (value = structuredClone(list)),
    remove: async () => void (value = null),
  };
}

const event = (id: number | string, ts = now) => ({ event_id: String(id), ts });
function open(storage = memoryStorage()) {
  return createQueue<ReturnType<typeof event>>({
    storage,
    now: () => now,
    random: () => 0.5,
    send: async (batch) => {
      batches.push(batch.map((each) => each.event_id));
      return result;
    },
  });
}

it('merges persisted events with those pushed before loading, without duplicates', async () => {
  // Of these, null and the entry without an id are ignored, and event 2 has expired at four days
  // old. Event 3 is pushed again below but is kept once.
  const storage = memoryStorage([event(1), null, event(2, now - 4 * DAY), { ts: now }, event(3)]);
  const queue = open(storage);
  queue.push(event(3));
  queue.push(event(4));
  await queue.load();
  expect(queue.peek().map((each) => each.event_id)).toEqual(['1', '3', '4']);
  expect(queue.stats.dropped_expired).toBe(1);
  await queue.flush();
  expect(await storage.read()).toBeNull();
});

it('keeps the newest 300 and each event once, and sends 40 at a time', async () => {
  const queue = open();
  // Pushes 301 events, one more than fits, so event 0 is dropped.
  for (let i = 0; i <= 300; i += 1) queue.push(event(i));
  expect([queue.push(event(300)), queue.size()]).toEqual([false, 300]);
  expect(queue.stats).toMatchObject({ dropped_full: 1, duplicates: 1 });
  // Two flushes at the same time result in one request: 40 events leave and 260 remain.
  await Promise.all([queue.flush(), queue.flush()]);
  expect(batches).toHaveLength(1);
  expect(batches[0]).toHaveLength(40);
  expect(queue.size()).toBe(260);
});

it('waits longer after each failure, unless it is forced', async () => {
  const queue = open();
  queue.push(event(1));
  result = 'retry';
  const waits = [];
  for (let i = 0; i < 10; i += 1) {
    // Without `force`, the second round would already be held back by the wait that the first one
    // set.
    await queue.flush({ force: true });
    waits.push((queue.backoff().nextAt - now) / 1000);
  }
  // The wait doubles from 2 seconds; the ninth would be 512 but is capped at 300.
  expect(waits).toEqual([2, 4, 8, 16, 32, 64, 128, 256, 300, 300]);
  expect(await queue.flush()).toBe('idle');
  now += 300_000;
  result = 'drop';
  expect(await queue.flush()).toBe('drop');
  // A dropped batch leaves the queue like a delivered one, and the backoff starts over.
  expect([queue.size(), queue.backoff()]).toEqual([0, { failures: 0, nextAt: 0 }]);
});

it('drops or redacts sensitive event properties', () => {
  const shown = { position: 3, saved: true, query: 'ring [num] for [email]' };
  const hidden = { note: 'x', userEmail: 'x', bad: NaN, list: [1], record: {}, nothing: null };
  const query = 'ring 9876543210 for mia@jewels.test';
  // The raw `query` comes last in the spread and overrides the one in `shown`, which holds the
  // expected redacted text.
  expect(cleanProps({ ...hidden, ...shown, query })).toEqual(shown);
  expect(cleanProps({ long: 'x'.repeat(200) }).long).toHaveLength(120);
  expect(cleanProps([1])).toEqual({});
});

it('remembers keys until the limit is reached', () => {
  const once = createOnce(2);
  // The third key exceeds the limit of two, after which 'x' counts as new again.
  expect(['x', 'x', 'y', 'z', 'x'].map(once.first)).toEqual([true, false, true, true, true]);
});
