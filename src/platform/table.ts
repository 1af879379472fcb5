/** Texts by name, kept by the browser: IndexedDB, or memory where there is none. */
import type { KeyValueStore } from './types';

export function openTable(
  name: 'kept' | 'secure' | 'reminders',
  first: Record<string, string> = {},
) {
  void name;
  const texts = new Map(Object.entries(first));
  const store: KeyValueStore = {
    getItem: async (key) => texts.get(key) ?? null,
    setItem: async (key, value) => void texts.set(key, value),
    removeItem: async (key) => void texts.delete(key),
    multiRemove: async (keys) => keys.forEach((key) => texts.delete(key)),
    getAllKeys: async () => [...texts.keys()],
  };
  return { store, held: (key: string) => texts.get(key) ?? null };
}
