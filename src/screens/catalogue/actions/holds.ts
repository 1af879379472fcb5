/** The customer's holds, shared by all screens that show pieces. */
import { useEffect } from 'react';

import { onSession } from '@/context/session/events';
import { sameUser, session } from '@/context/session/session';
import { readDate } from '@/lib/dates';
import { createStore, useStore, useStoreSlice, type Readable } from '@/lib/store';
import { wl } from '@/net/portal';
import { asList, asNumber, asRecord, asText } from '@/net/reading';

export interface PieceHold {
  stock_id: number;
  /** Free text from the server. */
  status: string;
  until: string;
}

type Holds = ReadonlyMap<number, PieceHold>;
const NONE: Holds = new Map();

export const HOLD_HOURS = 24;
const HOUR = 3_600_000;

const ENDED = /cancel|reject|expired|released|declin/i;
const CONFIRMED = /confirm|active|approved|held|on.?hold/i;

/** Parses the active holds; of several on one piece, the last wins. */
export const readHolds = (response: unknown): Holds =>
  new Map(
    asList(response, (value) => {
      const { stock_id, status, until } = asRecord(value);
      const hold = { stock_id: asNumber(stock_id), status: asText(status), until: asText(until) };
      return ENDED.test(hold.status) ? null : hold;
    }).map((hold) => [hold.stock_id, hold]),
  );

const holds = createStore(NONE);
onSession('end', () => holds.set(NONE));

export const onHoldsChange = holds.subscribe;
export const holdOn = (stockId: number) => holds.get().get(stockId) ?? null;

/** The number of holds that this app has requested or released. */
let changes = 0;

/** Keeps the known holds if the request fails. */
export async function loadHolds(): Promise<void> {
  if (!session.get().user) return;
  const before = changes;
  const isSameUser = sameUser();
  const response = await wl<'holds'>('holds');
  if (response.success !== true || !isSameUser()) return;
  // A hold was requested or released meanwhile, so the response may be outdated.
  if (changes !== before) return loadHolds();
  holds.set(readHolds(response.holds));
}

/** Adds a hold locally until the portal's list includes it. */
export function addHold(stockId: number, now = Date.now()): void {
  changes++;
  const until = new Date(now + HOLD_HOURS * HOUR).toISOString();
  holds.set(new Map(holds.get()).set(stockId, { stock_id: stockId, status: 'requested', until }));
}

export function dropHold(stockId: number): void {
  changes++;
  const next = new Map(holds.get());
  if (next.delete(stockId)) holds.set(next);
}

/** The pieces whose hold is being requested or released. */
const pending = createStore<ReadonlySet<number>>(new Set());

export const useIsHoldPending = (stockId: number) =>
  useStoreSlice(pending, (ids) => ids.has(stockId));

/** Marks the piece as busy while `change` runs. Does nothing if it is busy already. */
export async function whileHoldPending(stockId: number, change: () => Promise<void>) {
  if (pending.get().has(stockId)) return;
  pending.set(new Set(pending.get()).add(stockId));
  await change().finally(() =>
    pending.set(new Set([...pending.get()].filter((id) => id !== stockId))),
  );
}

/** "On hold for you" or "Hold requested", and whether the house has confirmed it. */
export function holdText({ status }: PieceHold) {
  const confirmed = CONFIRMED.test(status);
  return { confirmed, text: confirmed ? 'On hold for you' : 'Hold requested' };
}

/** `remaining` is a text such as " · 5 h". */
export function timeLeft({ until }: PieceHold, now: number) {
  const end = readDate(until)?.getTime();
  if (end === undefined) return { hasEnded: false, remaining: '' };
  const hours = Math.max(0, Math.round((end - now) / HOUR));
  // A non-breaking space keeps the number and its unit on one line.
  return { hasEnded: end <= now, remaining: ` · ${hours}\u00a0h` };
}

const MINUTE = 60_000;
const minutes: Readable<number> = {
  get: () => Math.floor(Date.now() / MINUTE) * MINUTE,
  subscribe(listener) {
    const timer = setInterval(listener, MINUTE);
    return () => clearInterval(timer);
  },
};

/** The time left, counting down. Reloads the holds when it has run out. */
export function useTimeLeft(hold: PieceHold): string {
  const { hasEnded, remaining } = timeLeft(hold, useStore(minutes));
  useEffect(() => {
    if (hasEnded) void loadHolds();
  }, [hasEnded]);
  return remaining;
}
