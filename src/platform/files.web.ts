/*
 * Does the app's file work in a browser. Temporary files are blobs behind blob URLs, while
 * documents are blobs in a store, keyed by URIs that start with `DOCUMENTS`. `writeTemporary`
 * notes the name behind its URL, which later reads and deletions report to `recordCall`. Saving
 * and opening both end as a download, once `recordCall` has answered true.
 */
import { toBase64 } from '@/lib/base64';
import { encodeComponent } from '@/lib/uri';

import { DOCUMENTS, readBlob, revokeLater, saveAsDownload, withDocuments } from './browser/blobs';
import { recordCall } from './device';
import { plainName } from './fileNames';
import type { Download, SharedFile } from './types';

export const download = (
  url: string,
  { headers, signal, redirect = 'error' }: Download,
): Promise<Response> => fetch(url, { headers, signal, credentials: 'omit', redirect });

/** Browsers reject when the connection is lost halfway. */
export const readBody = async (response: Response): Promise<Uint8Array> =>
  new Uint8Array(await response.arrayBuffer());

/**
 * Names by blob URL, since such a URL doesn't show the name.
 */
const names = new Map<string, string>();
/**
 * Blob URLs given up by `deleteFile`; `fileExists` denies them even while their blob can still be
 * read.
 */
const deleted = new Set<string>();

export async function writeTemporary(name: string, data: Uint8Array | string): Promise<string> {
  // A second write of the same name gets a URL of its own and leaves the first file intact, unlike
  // on Android.
  const blob = new Blob([data as Uint8Array<ArrayBuffer> | string]);
  const text = typeof data === 'string' ? { text: data } : {};
  // The size is in bytes: the text "é" counts as 2.
  recordCall('files', 'write', { name, size: blob.size, ...text }, undefined);
  const uri = URL.createObjectURL(blob);
  names.set(uri, name);
  return uri;
}

async function read(uri: string) {
  recordCall('files', 'read', { name: names.get(uri) }, undefined);
  return readBlob(uri);
}

export const readText = async (uri: string): Promise<string> => (await read(uri)).text();

export const readBase64 = async (uri: string): Promise<string> =>
  toBase64(new Uint8Array(await (await read(uri)).arrayBuffer()));

export const fileExists = (uri: string): Promise<boolean> =>
  readBlob(uri).then(
    () => !deleted.has(uri),
    () => false,
  );

/**
 * A slash inside a part is replaced before the parts are joined: the folder "a/b" becomes "a_b",
 * not two levels.
 */
export const documentUri = async (folder: string, name: string): Promise<string> =>
  DOCUMENTS + [folder, name].map((part) => encodeComponent(plainName(part))).join('/');

export async function copyToDocuments(uri: string, folder: string, name: string): Promise<string> {
  recordCall('files', 'copy', { folder, name }, undefined);
  const [blob, copy] = await Promise.all([readBlob(uri), documentUri(folder, name)]);
  // The URI is the key, so copying to the same folder and name again replaces the document.
  await withDocuments((store) => store.put(blob, copy));
  return copy;
}

export async function deleteFile(uri: string): Promise<void> {
  try {
    recordCall('files', 'delete', { name: names.get(uri) ?? uri }, undefined);
    // Awaited here so that a failure reaches the `catch`. The URI doesn't go into `deleted`,
    // because a later copy can bring the same one back.
    if (uri.startsWith(DOCUMENTS)) return await withDocuments((store) => store.delete(uri));
    names.delete(uri);
    deleted.add(uri);
    revokeLater(uri);
  } catch {
    // As on Android, a file that can't be deleted is left where it is.
  }
}

/** A cached file is a blob URL, which ends with its page. */
export const deleteMediaBefore = async (_time: number): Promise<void> => {};

/** The browser's downloads are the granted folder. */
export async function saveToFolder({ uri, name, mime }: SharedFile): Promise<string> {
  if (!recordCall('files', 'folder', { name, mime, uri }, true)) {
    throw new Error('No folder was granted.');
  }
  await saveAsDownload(uri, name);
  return uri;
}

export async function openInViewer({ uri, name, mime }: SharedFile): Promise<void> {
  if (!recordCall('files', 'open', { name, mime, uri }, true)) {
    throw new Error('No app can open this file.');
  }
  await saveAsDownload(uri, name);
}

export async function assetFile(module: number): Promise<string> {
  // The web bundler turns an imported asset into its URL, or into a record with it.
  const asset = module as unknown as string | { uri: string };
  const response = await fetch(typeof asset === 'string' ? asset : asset.uri);
  // `fetch` also resolves for a status such as 404, whose body would otherwise pass for the asset.
  if (!response.ok) throw new Error('A file of the app could not be loaded.');
  return URL.createObjectURL(await response.blob());
}
