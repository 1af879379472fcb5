import { keyValue } from '@/platform/store';

export type TextStore = Pick<typeof keyValue, 'getItem' | 'setItem' | 'removeItem'>;

/**
 * What an earlier run left in the store, followed by what this run has made since, each entry
 * once. Only what can't be read is left out.
 */
export function joinStored<Id extends string, T extends Record<Id, string>>(
  text: string | null,
  current: readonly T[],
  id: Id,
): T[] {
  const entries = new Map<string, T>();
  for (const entry of [...readList<T>(text), ...current]) {
    const name: unknown = entry?.[id];
    if (typeof name === 'string' && name && !entries.has(name)) entries.set(name, entry);
  }
  return [...entries.values()];
}

function readList<T>(text: string | null): T[] {
  try {
    const list: unknown = JSON.parse(text ?? '[]');
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}

/**
 * A list that outlives the app. Nothing is written before what an earlier run left has been read,
 * and one write runs at a time: what changes meanwhile goes out together with the next one.
 */
export function createStoredList<Id extends string, T extends Record<Id, string>>({
  key,
  id,
  delay = 0,
  storage = keyValue,
}: {
  key: string;
  id: Id;
  delay?: number;
  storage?: TextStore;
}) {
  let entries: T[] = [];
  let loading: Promise<void> | null = null;
  let loaded = false;
  let forgetStored = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let writing = Promise.resolve();
  let changed = false;

  async function read() {
    const text = await storage.getItem(key).catch(() => null);
    const untouched = !entries.length && !forgetStored;
    entries = joinStored(forgetStored ? null : text, entries, id);
    loaded = true;
    if (!untouched) void saveNow();
  }

  async function writeNewest() {
    if (!changed) return;
    changed = false;
    const text = JSON.stringify(entries);
    await (entries.length ? storage.setItem(key, text) : storage.removeItem(key)).catch(() => {});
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
