/** Texts by name, kept by the browser: in IndexedDB, or in memory where there is none. */
import { on } from './device';
import type { KeyValueStore } from './types';

const TABLES = ['kept', 'secure', 'reminders'] as const;

let opened: Promise<IDBDatabase | null> | undefined;
const database = () => (opened ??= open().catch(() => null));

const open = () =>
  new Promise<IDBDatabase | null>((resolve, reject) => {
    if (typeof indexedDB === 'undefined') return resolve(null);
    const request = indexedDB.open('phone', TABLES.length);
    request.onupgradeneeded = () => {
      const { result } = request;
      for (const name of TABLES) {
        if (!result.objectStoreNames.contains(name)) result.createObjectStore(name);
      }
    };
    request.onsuccess = () => {
      // A newer version of the app, in another tab, must not wait for this one.
      request.result.onversionchange = () => request.result.close();
      resolve(request.result);
    };
    request.onerror = () => reject(request.error);
  });

/**
 * Everything is read once and answered from `texts`; what `texts` holds before that wins over what
 * was kept, and is kept in its place.
 */
export function openTable(
  name: (typeof TABLES)[number],
  texts = new Map<string, string>(),
): KeyValueStore {
  on('device', 'reset', () => texts.clear());

  async function change(work: (rows: IDBObjectStore) => void) {
    const kept = await database();
    if (!kept) return;
    await new Promise<void>((resolve, reject) => {
      const transaction = kept.transaction(name, 'readwrite');
      work(transaction.objectStore(name));
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error);
    });
  }

  async function readAll() {
    const kept = await database();
    if (!kept) return;
    const first = [...texts];
    await new Promise<void>((resolve, reject) => {
      const transaction = kept.transaction(name);
      const names = transaction.objectStore(name).getAllKeys();
      const values = transaction.objectStore(name).getAll();
      values.onsuccess = () => {
        names.result.forEach((key, i) => {
          if (!texts.has(String(key))) texts.set(String(key), String(values.result[i]));
        });
        resolve();
      };
      transaction.onabort = () => reject(transaction.error);
    });
    if (first.length) void change((rows) => first.forEach(([key, text]) => rows.put(text, key)));
  }
  let reading: Promise<void> | undefined;
  const ready = () => (reading ??= readAll().catch(() => undefined));

  async function remove(keys: string[]) {
    await ready();
    for (const key of keys) texts.delete(key);
    await change((rows) => keys.forEach((key) => rows.delete(key)));
  }

  return {
    async getItem(key) {
      await ready();
      return texts.get(key) ?? null;
    },
    async setItem(key, text) {
      await ready();
      texts.set(key, text);
      await change((rows) => rows.put(text, key));
    },
    removeItem: (key) => remove([key]),
    multiRemove: remove,
    async getAllKeys() {
      await ready();
      return [...texts.keys()];
    },
  };
}
