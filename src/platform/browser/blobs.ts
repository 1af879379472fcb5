/**
 * The browser's file system. A cached file is a blob URL, which images and players load as it is;
 * the document directory lies in IndexedDB, so that it survives a reload.
 */
import { isInteractive } from '../device';

export const DOCUMENTS = 'file:///documents/';
const STORE = 'files';

const settled = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

/** Runs one request on the document directory; resolves once it is committed. */
export async function withDocuments<T>(send: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  const opening = indexedDB.open('documents');
  opening.onupgradeneeded = () => opening.result.createObjectStore(STORE);
  const database = await settled(opening);
  const transaction = database.transaction(STORE, 'readwrite');
  const request = send(transaction.objectStore(STORE));
  return new Promise<T>((resolve, reject) => {
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  }).finally(() => database.close());
}

export async function readBlob(uri: string): Promise<Blob> {
  if (uri.startsWith(DOCUMENTS)) {
    const stored: unknown = await withDocuments((store) => store.get(uri));
    if (stored instanceof Blob) return stored;
  } else if (/^(blob|data):/i.test(uri)) {
    return (await fetch(uri)).blob();
  }
  throw new Error('The file does not exist.');
}

/** The browser may still be using a file when the app lets go of it. */
export const revokeLater = (url: string) => void setTimeout(() => URL.revokeObjectURL(url), 60_000);

export async function saveAsDownload(uri: string, name: string): Promise<void> {
  if (!isInteractive()) return;
  const href = URL.createObjectURL(await readBlob(uri));
  Object.assign(document.createElement('a'), { href, download: name }).click();
  revokeLater(href);
}
