import Storage from 'expo-sqlite/kv-store';

import type { KeyValueStore } from './types';

/** What the app keeps on the phone, as texts by name. Most callers want the table in `kept`. */
export const keyValue: KeyValueStore = Storage;
