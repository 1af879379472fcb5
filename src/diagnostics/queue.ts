/** The analytics event queue: persisted, sent in batches, with exponential backoff. */
import type { StorageEntry } from '@/platform/deviceStorage';

import { createPersistedList } from './persistedList';

export const QCFG = {
  maxQueue: 300,
  maxBatch: 40,
  maxAgeMs: 3 * 24 * 3_600_000,
  backoffBaseMs: 2000,
  backoffMaxMs: 300_000,
  persistDelayMs: 400,
};

/**
 * `ok` and `drop` both take the batch off the queue; only `retry` keeps it there and starts the
 * backoff.
 */
export type SendResult = 'ok' | 'drop' | 'retry';

interface QueueOptions<T> {
  storage: StorageEntry<readonly unknown[]>;
  send: (batch: readonly T[]) => Promise<SendResult>;
  now?: () => number;
  random?: () => number;
  cfg?: typeof QCFG;
}

export function createQueue<T extends { event_id: string; ts: number }>({
  storage,
  send,
  now = Date.now,
  random = Math.random,
  cfg = QCFG,
}: QueueOptions<T>) {
  const list = createPersistedList<'event_id', T>(storage, 'event_id', cfg.persistDelayMs);
  const stats = {
    dropped_full: 0,
    dropped_expired: 0,
    dropped_rejected: 0,
    duplicates: 0,
    sent: 0,
  };
  let failures = 0;
  let nextAt = 0;
  let sending: Promise<SendResult | 'idle'> | null = null;

  function prune() {
    const all = list.items();
    const oldest = now() - cfg.maxAgeMs;
    // The negated comparison keeps an event whose `ts` isn't a number, since NaN is never less
    // than `oldest`. One that is exactly as old as the limit stays too.
    const fresh = all.filter((event) => !(Number(event.ts) < oldest));
    stats.dropped_expired += all.length - fresh.length;
    keepNewest(fresh);
  }

  function keepNewest(events: T[]) {
    // With 301 events and the default limit, one is counted as dropped, and the slice removes it
    // from the front, where the oldest stand.
    stats.dropped_full += Math.max(0, events.length - cfg.maxQueue);
    list.set(events.slice(-cfg.maxQueue));
  }

  async function sendBatch(): Promise<SendResult | 'idle'> {
    prune();
    const batch = list.items().slice(0, cfg.maxBatch);
    if (!batch.length) return 'idle';
    const result = await send(batch).catch((): SendResult => 'retry');
    if (result === 'retry') scheduleBackoff();
    else {
      const done = new Set(batch.map((event) => event.event_id));
      // Reads the list again and removes by id, because events may have been pushed, or old ones
      // cut off the front, while the batch was on its way.
      list.set(list.items().filter((event) => !done.has(event.event_id)));
      stats[result === 'ok' ? 'sent' : 'dropped_rejected'] += batch.length;
      failures = nextAt = 0;
    }
    await list.saveNow();
    return result;
  }

  function scheduleBackoff() {
    failures = Math.min(failures + 1, 12);
    const delay = Math.min(cfg.backoffMaxMs, cfg.backoffBaseMs * 2 ** (failures - 1));
    // The spread comes after the cap. With the defaults a third failure gives 2000 * 4 = 8000 ms,
    // so a wait of 6000 to 10,000 ms; the longest possible is about 375,000 ms.
    nextAt = now() + Math.round(delay * (0.75 + random() * 0.5));
  }

  return {
    stats,
    size: () => list.items().length,
    peek: () => [...list.items()],
    async load(): Promise<void> {
      await list.load();
      prune();
    },
    push(event: T): boolean {
      if (!event.event_id) return false;
      if (list.items().some((queued) => queued.event_id === event.event_id)) {
        stats.duplicates += 1;
        return false;
      }
      keepNewest([...list.items(), event]);
      return true;
    },
    /** Sends one batch, oldest first. `force` ignores the backoff. */
    async flush({ force = false } = {}): Promise<SendResult | 'idle'> {
      // A call made during a send joins it, even with `force`, so the same events can't go out in
      // two batches at once.
      if (sending) return sending;
      if (!list.items().length || (!force && now() < nextAt)) return 'idle';
      sending = sendBatch();
      try {
        return await sending;
      } finally {
        sending = null;
      }
    },
    backoff: () => ({ failures, nextAt }),
    async clear(): Promise<void> {
      failures = nextAt = 0;
      await list.clear();
    },
  };
}

/**
 * A match anywhere in the key counts, in either case, so `userEmail` and `message_count` go
 * whatever their values are.
 */
const PRIVATE_KEY =
  /pass|pwd|otp|token|secret|auth|card|cvv|email|phone|mobile|message|note|comment|text|address|body/i;

/** Keeps only numbers, booleans and short redacted strings under non-sensitive keys. */
export function cleanProps(props: unknown): Record<string, string | number | boolean> {
  if (typeof props !== 'object' || props === null || Array.isArray(props)) return {};
  const allowed = Object.entries(props).filter(
    (entry): entry is [string, string | number | boolean] =>
      !PRIVATE_KEY.test(entry[0]) &&
      (typeof entry[1] === 'string' || typeof entry[1] === 'boolean' || Number.isFinite(entry[1])),
  );
  return Object.fromEntries(
    allowed.map(([key, value]) => [key, typeof value === 'string' ? cleanText(value) : value]),
  );
}

/**
 * Cutting comes last: done first, it could split an address or a long number so that neither
 * pattern recognises the rest. "order 12345" stays, "order 123456" becomes "order [num]".
 */
const cleanText = (text: string) =>
  text
    .replace(/[^\s@]+@[^\s@]+\.[^\s@]+/g, '[email]')
    .replace(/\d{6,}/g, '[num]')
    .slice(0, 120);

/** `first` returns whether a key is new. The set is cleared when it reaches `limit` keys. */
export function createOnce(limit = 2000) {
  const seen = new Set<string>();
  return {
    first(key: string): boolean {
      if (seen.has(key)) return false;
      // Reached only by a new key. With a limit of 2, a third key empties the set and is then its
      // sole member, so the first two count as new again.
      if (seen.size >= limit) seen.clear();
      seen.add(key);
      return true;
    },
    reset: () => seen.clear(),
  };
}
