import { recordCall } from './device';
import type { Download } from './types';

export const download = (url: string, { headers, signal }: Download): Promise<Response> =>
  fetch(url, { headers, signal, credentials: 'omit', redirect: 'error' });

const names = new Map<string, string>();

export async function writeTemporary(name: string, data: Uint8Array): Promise<string> {
  recordCall('files', 'write', { name, size: data.length }, undefined);
  const uri = URL.createObjectURL(new Blob([data as Uint8Array<ArrayBuffer>]));
  names.set(uri, name);
  return uri;
}

/** The browser may still be saving a file when the app deletes it. */
const REVOKE_DELAY_MS = 60_000;

export async function deleteFile(uri: string): Promise<void> {
  recordCall('files', 'delete', { name: names.get(uri) }, undefined);
  names.delete(uri);
  setTimeout(() => URL.revokeObjectURL(uri), REVOKE_DELAY_MS);
}
