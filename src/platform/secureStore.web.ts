/*
 * Backs the `secure` store with a table of its own.
 */
import { openTable } from './table';
import type { SecureStore } from './types';

export const secure: SecureStore = openTable('secure');
