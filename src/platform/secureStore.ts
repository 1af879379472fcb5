import * as SecureStore from 'expo-secure-store';

import type { SecureStore as Secure } from './types';

const options = { keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY };

/** For tokens: encrypted, readable only while unlocked, and never migrated to another device. */
export const secure: Secure = {
  getItem: (name) => SecureStore.getItemAsync(name, options),
  setItem: (name, value) => SecureStore.setItemAsync(name, value, options),
  removeItem: (name) => SecureStore.deleteItemAsync(name, options),
};
