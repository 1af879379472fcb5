import type { StorageEntry } from '@/platform/deviceStorage';

/** What an earlier run left, followed by what this run has made since, each entry once. */
export function joinStored<Id extends string, T extends Record<Id, string>>(
  stored: readonly unknown[],
  current: readonly T[],
  id: Id,
): T[] {
  const entries = new Map<string, T>();
  for (const entry of [...(stored as T[]), ...current]) {
    const name: unknown = entry?.[id];
    if (typeof name === 'string' && name && !entries.has(name)) entries.set(name, entry);
  }
  return [...entries.values()];
}

/**
 * A list that outlives the app. Nothing is written before what an earlier run left has been read,
 * and one write runs at a time: what changes meanwhile goes out together with the next one.
 */
export function createStoredList<Id extends string, T extends Record<Id, string>>(
  place: StorageEntry<readonly unknown[]>,
  id: Id,
  delay = 0,
) {
  let entries: T[] = [];
  let loading: Promise<void> | null = null;
  let loaded = false;
  let forgetStored = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let writing = Promise.resolve();
  let changed = false;

  async function read() {
    const stored = (await place.read()) ?? [];
    const untouched = !entries.length && !forgetStored;
    entries = joinStored(forgetStored ? [] : stored, entries, id);
    loaded = true;
    if (!untouched) void saveNow();
  }

  async function writeNewest() {
    if (!changed) return;
    changed = false;
    await (entries.length ? place.write(entries) : place.remove());
  }

  function saveNow(): Promise<void> {
    clearTimeout(timer);
    timer = undefined;
    changed = true;
    if (loaded) writing = writing.then(writeNewest, writeNewest);
    return writing;
  }

  return {
    entries: (): readonly T[] => entries,
    load: () => (loading ??= read()),
    /** The delay counts from the first change that isn't written yet. */
    set(next: T[]) {
      if (next.length === entries.length && next.every((entry, i) => entry === entries[i])) return;
      entries = next;
      timer ??= setTimeout(saveNow, delay);
    },
    saveNow,
    /** Empties the list, and what an earlier run left with it. */
    clear() {
      entries = [];
      forgetStored ||= !loaded;
      return saveNow();
    },
  };
}
