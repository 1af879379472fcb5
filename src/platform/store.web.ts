import { storedValues } from './device';
import { openTable } from './table';

export const keyValue = openTable('kept', storedValues);
export const { refresh } = keyValue;
/** A browser can only start the write. */
export const writeNow = (name: string, value: string) => void keyValue.setItem(name, value);
// The first screen waits for the persisted theme, so open IndexedDB early.
void keyValue.getAllKeys();
