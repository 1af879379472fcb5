import Storage from 'expo-sqlite/kv-store';

import type { KeyValueStore } from './types';

/** Raw key-value storage. Most callers should use `deviceStorage`. */
export const keyValue: KeyValueStore = Storage;
