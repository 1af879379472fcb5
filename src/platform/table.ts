/** Key-value storage for the web shims: IndexedDB, or memory where it is unavailable. */
import { on } from './device';
import type { KeyValueStore } from './types';

/**
 * The array's length doubles as the database version. Appending a fourth name asks for version 4,
 * and the browser then runs the upgrade below. Swapping one name for another keeps the version at
 * 3, so a browser that already has the database would not get the new store.
 */
const TABLES = ['kept', 'secure', 'reminders'] as const;

let opened: Promise<IDBDatabase | null> | undefined;
/**
 * All tables share this one connection attempt. A failed open becomes null and is remembered, so
 * the tables then work from memory until the page reloads.
 */
const database = () => (opened ??= open().catch(() => null));

const open = () =>
  new Promise<IDBDatabase | null>((resolve, reject) => {
    if (typeof indexedDB === 'undefined') return resolve(null);
    const request = indexedDB.open('phone', TABLES.length);
    request.onupgradeneeded = () => {
      const { result } = request;
      for (const name of TABLES) {
        // An upgrade also runs over an older database, where creating a store that exists would
        // throw.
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

interface Table extends KeyValueStore {
  /** Reads an entry again, which another tab may have written. */
  refresh(name: string): Promise<void>;
}

/**
 * Loads the table once and serves reads from `cache`. Values already in `cache` override the
 * persisted ones and are written back.
 */
export function openTable(name: (typeof TABLES)[number], cache = new Map<string, string>()): Table {
  on('device', 'reset', () => cache.clear());

  // Resolves when the transaction has completed, not merely when its requests succeed. `operation`
  // must issue its requests synchronously, because an idle transaction commits itself. Without a
  // database it is never called.
  async function transact(mode: IDBTransactionMode, operation: (rows: IDBObjectStore) => void) {
    const db = await database();
    if (!db) return;
    await new Promise<void>((resolve, reject) => {
      const transaction = db.transaction(name, mode);
      operation(transaction.objectStore(name));
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error);
    });
  }

  const write = (operation: (rows: IDBObjectStore) => void) => transact('readwrite', operation);

  async function readAll() {
    const db = await database();
    if (!db) return;
    // Copied before the persisted rows are merged in, so only the values that were there first are
    // written back.
    const seeded = [...cache];
    await new Promise<void>((resolve, reject) => {
      const transaction = db.transaction(name);
      const names = transaction.objectStore(name).getAllKeys();
      // Both requests return rows in key order within one transaction, so index `i` pairs a name
      // with its value. They also finish in order, so `names.result` is ready when `values`
      // succeeds.
      const values = transaction.objectStore(name).getAll();
      values.onsuccess = () => {
        names.result.forEach((key, i) => {
          // With "dark" in the cache and "light" on disk, "dark" stays and is written back below.
          if (!cache.has(String(key))) cache.set(String(key), String(values.result[i]));
        });
        resolve();
      };
      transaction.onabort = () => reject(transaction.error);
    });
    if (seeded.length) void write((rows) => seeded.forEach(([key, text]) => rows.put(text, key)));
  }
  let reading: Promise<void> | undefined;
  // A failed read is swallowed and not repeated; the table goes on with what the cache holds.
  const ready = () => (reading ??= readAll().catch(() => undefined));

  async function remove(keys: string[]) {
    // Deleting before the load has finished would let the load put the persisted rows back.
    await ready();
    for (const key of keys) cache.delete(key);
    await write((rows) => keys.forEach((key) => rows.delete(key)));
  }

  return {
    async getItem(key) {
      await ready();
      return cache.get(key) ?? null;
    },
    async setItem(key, text) {
      await ready();
      // The cache changes before the write, so a read during the write already gets the new text.
      cache.set(key, text);
      await write((rows) => rows.put(text, key));
    },
    removeItem: (key) => remove([key]),
    multiRemove: remove,
    async getAllKeys() {
      await ready();
      return [...cache.keys()];
    },
    async refresh(key) {
      await ready();
      // The request's success handler runs before the transaction completes, so the cache is
      // current when this resolves. A row that is gone from disk leaves the cache too.
      await transact('readonly', (rows) => {
        const request = rows.get(key);
        request.onsuccess = () => {
          if (request.result === undefined) cache.delete(key);
          else cache.set(key, String(request.result));
        };
      });
    },
  };
}
