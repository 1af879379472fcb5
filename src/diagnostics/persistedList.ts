import type { StorageEntry } from '@/platform/deviceStorage';

/** The persisted entries followed by this run's, deduplicated by id. */
function mergePersisted<IdKey extends string, T extends Record<IdKey, string>>(
  persisted: readonly unknown[],
  current: readonly T[],
  idKey: IdKey,
): T[] {
  const entries = new Map<string, T>();
  for (const entry of [...(persisted as T[]), ...current]) {
    const id: unknown = entry?.[idKey];
    if (typeof id === 'string' && id && !entries.has(id)) entries.set(id, entry);
  }
  return [...entries.values()];
}

/**
 * A persisted list. Nothing is written until the persisted entries have been read. Writes are
 * serialized, and changes made during one are batched into the next.
 */
export function createPersistedList<IdKey extends string, T extends Record<IdKey, string>>(
  storage: StorageEntry<readonly unknown[]>,
  idKey: IdKey,
  delay = 0,
) {
  let entries: T[] = [];
  let loading: Promise<void> | null = null;
  let loaded = false;
  let discardPersisted = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let writing = Promise.resolve();
  let dirty = false;

  async function read() {
    const persisted = (await storage.read()) ?? [];
    const untouched = !entries.length && !discardPersisted;
    entries = mergePersisted(discardPersisted ? [] : persisted, entries, idKey);
    loaded = true;
    if (!untouched) void saveNow();
  }

  async function writeNewest() {
    if (!dirty) return;
    dirty = false;
    await (entries.length ? storage.write(entries) : storage.remove());
  }

  function saveNow(): Promise<void> {
    clearTimeout(timer);
    timer = undefined;
    dirty = true;
    if (loaded) writing = writing.then(writeNewest, writeNewest);
    return writing;
  }

  return {
    items: (): readonly T[] => entries,
    load: () => (loading ??= read()),
    /** The write delay counts from the first unsaved change. */
    set(next: T[]) {
      if (next.length === entries.length && next.every((entry, i) => entry === entries[i])) return;
      entries = next;
      timer ??= setTimeout(saveNow, delay);
    },
    saveNow,
    /** Also discards persisted entries that haven't been read yet. */
    clear() {
      entries = [];
      discardPersisted ||= !loaded;
      return saveNow();
    },
  };
}
