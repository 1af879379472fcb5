import { storedValues } from './device';
import { openTable } from './table';

export const keyValue = openTable('kept', storedValues);
// The first screen waits for the persisted theme, so open IndexedDB early.
void keyValue.getAllKeys();
