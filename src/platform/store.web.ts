import { deviceStart, readStoreWith } from './device';
import { openTable } from './table';

const table = openTable('kept', deviceStart().storage);
readStoreWith(table.held);

export const keyValue = table.store;
