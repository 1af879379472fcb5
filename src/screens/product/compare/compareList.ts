/** The pieces chosen for comparison. The list belongs to the device and survives sign-out. */
import { onSession } from '@/context/session/events';
import { createEmitter } from '@/lib/emitter';
import { asList, asText, type Id } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';

export const COMPARE_MAX = 4;

/** Piece ids, oldest first. */
type CompareList = readonly string[];

type CompareResult =
  { ok: true; active: boolean; count: number } | { ok: false; full: true; count: number };

const changes = createEmitter<[]>();
/**
 * Empty until restore() has finished, so functions that read or change the list await that first.
 */
let ids: CompareList = [];
let restored: Promise<void> | undefined;

/**
 * Keeping the promise makes simultaneous first calls share one read; a second read could overwrite
 * a toggle made meanwhile.
 */
const restore = () =>
  (restored ??= deviceStorage.compared.read().then((stored) => {
    // A stored ["12","12","7"] becomes 12 and 7: repeats go before the cut, so they take up no
    // place.
    ids = [...new Set(asList(stored, (id) => asText(id) || null))].slice(0, COMPARE_MAX);
  }));

/**
 * Listeners read `ids`, so it is replaced before they are told. The write isn't awaited.
 */
function save(next: string[]) {
  ids = next;
  void deviceStorage.compared.write(next);
  changes.emit();
}

/** The ids, oldest first. */
export async function getCompare(): Promise<string[]> {
  await restore();
  return [...ids];
}

export const inCompare = async (id: Id) => (await getCompare()).includes(String(id));

export const compareCount = async () => (await getCompare()).length;

export async function toggleCompare(id: Id): Promise<CompareResult> {
  await restore();
  const key = String(id);
  // No await follows from here on, so simultaneous toggles can't both take the last place.
  const active = !ids.includes(key);
  if (active && ids.length >= COMPARE_MAX) return { ok: false, full: true, count: ids.length };
  save(active ? [...ids, key] : ids.filter((other) => other !== key));
  return { ok: true, active, count: ids.length };
}

export async function clearCompare(): Promise<void> {
  // Otherwise a read still under way would bring the old pieces back.
  await restore();
  save([]);
}

onSession('newUser', () => void clearCompare());

/** Subscribes to changes; returns the unsubscribe function. */
export const onCompareChange = (listener: (ids: string[]) => void) =>
  changes.subscribe(() => listener([...ids]));
