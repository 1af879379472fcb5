import { keyValue } from '@/platform/store';

/** An entry of a list that outlives the app, with the id it is known by. */
type Entry<Id extends string> = Record<Id, string>;

/**
 * What an earlier run left in the store, followed by what this run has made since, each entry
 * once. Only what can't be read is left out.
 */
export function joinStored<Id extends string, T extends Entry<Id>>(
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
 * Writes the newest state under a name, one write at a time: changes made during a write go out
 * together with the next one.
 */
export function createWriter(key: string, state: () => readonly unknown[], storage = keyValue) {
  let writing: Promise<void> | null = null;
  let changed = false;

  async function write() {
    await null;
    while (changed) {
      changed = false;
      const list = state();
      const done = list.length
        ? storage.setItem(key, JSON.stringify(list))
        : storage.removeItem(key);
      await done.catch(() => {});
    }
    writing = null;
  }

  return function save(): Promise<void> {
    changed = true;
    writing ??= write();
    return writing;
  };
}
