import { keptTexts } from './device';
import { openTable } from './table';

export const keyValue = openTable('kept', keptTexts);
// The first page waits for the saved looks: the browser opens its store while the app is set up.
void keyValue.getAllKeys();
