import Storage from 'expo-sqlite/kv-store';

import { createTaskQueue } from '@/lib/queue';

import type { KeyValueStore } from './types';

// `multiRemove` runs a transaction on a second connection, and any write beside it fails with
// "database is locked". So the calls run one at a time.
const enqueue = createTaskQueue();

/** Raw key-value storage. Most callers should use `deviceStorage`. */
export const keyValue: KeyValueStore = {
  getItem: (name) => enqueue(() => Storage.getItem(name)),
  setItem: (name, value) => enqueue(() => Storage.setItem(name, value)),
  removeItem: (name) => enqueue(() => Storage.removeItem(name)),
  multiRemove: (names) => enqueue(() => Storage.multiRemove(names)),
  getAllKeys: () => enqueue(() => Storage.getAllKeys()),
};

/** In the browser, another tab may have written the entry. */
export const refresh = async (_name: string) => {};

/** Returns once the value is on disk, for a process that is about to end. */
export const writeNow = (name: string, value: string) => Storage.setItemSync(name, value);
