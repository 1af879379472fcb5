import { plainName } from './fileNames';
import { underItsName } from './sharedCopy';
import type { Download, SharedFile } from './types';

/** Sends no cookies. By default a redirect fails the download. Read the response with `readBody`. */
export async function download(
  url: string,
  { headers, signal, redirect = 'error' }: Download,
): Promise<Response> {
  const { fetch } = await import('expo/fetch');
  const response = await fetch(url, { headers, signal, credentials: 'omit', redirect });
  return response as unknown as Response;
}

/** A PDF's last line; only line breaks or a little padding may follow. */
const PDF_END = '%%EOF';
const PDF_END_RANGE = 1024;

function isCutPdf(bytes: Uint8Array) {
  const text = (part: Uint8Array) => String.fromCharCode(...part);
  return (
    text(bytes.subarray(0, 5)) === '%PDF-' &&
    !text(bytes.subarray(-PDF_END_RANGE)).includes(PDF_END)
  );
}

/**
 * Reads a response to its end. When the connection is lost halfway, Expo's `arrayBuffer()` and
 * `text()` resolve with what has arrived; this rejects.
 */
export async function readBody(response: Response): Promise<Uint8Array> {
  const bytes = new Uint8Array(await response.arrayBuffer());
  const { headers } = response;
  // Expo leaves out the length of a body that it has unpacked.
  const length = headers.has('content-encoding') ? null : headers.get('content-length');
  const isCut = length === null ? isCutPdf(bytes) : bytes.length < Number(length);
  if (isCut) throw new Error('The connection was lost during the download.');
  return bytes;
}

/** Writes a file to the cache directory, overwriting one of the same name; returns its URI. */
export async function writeTemporary(name: string, data: Uint8Array | string): Promise<string> {
  const { File, Paths } = await import('expo-file-system');
  const file = new File(Paths.cache, plainName(name));
  file.create({ overwrite: true });
  file.write(data);
  // On a full phone, Expo writes as many bytes as fit and reports no error.
  if (typeof data !== 'string' && file.size < data.length) {
    file.delete();
    throw new Error('There is no space left on this phone.');
  }
  return file.uri;
}

async function fileAt(uri: string) {
  const { File } = await import('expo-file-system');
  return new File(uri);
}

export const readText = async (uri: string): Promise<string> => (await fileAt(uri)).text();

export const readBase64 = async (uri: string): Promise<string> => (await fileAt(uri)).base64();

/** Also false when the file system reports an error. */
export const fileExists = (uri: string): Promise<boolean> =>
  fileAt(uri)
    .then((file) => file.exists)
    .catch(() => false);

/** The URI of a file in a folder of the document directory, whether or not it exists. */
export async function documentUri(folder: string, name: string): Promise<string> {
  const { File, Paths } = await import('expo-file-system');
  return new File(Paths.document, plainName(folder), plainName(name)).uri;
}

/** Copies a file to where it outlives the cache, creating the folder; returns the copy's URI. */
export async function copyToDocuments(uri: string, folder: string, name: string): Promise<string> {
  const copy = await fileAt(await documentUri(folder, name));
  copy.parentDirectory.create({ intermediates: true, idempotent: true });
  await (await fileAt(uri)).copy(copy, { overwrite: true });
  return copy.uri;
}

/** Ignores a file that is missing or can't be deleted. */
export async function deleteFile(uri: string): Promise<void> {
  try {
    (await fileAt(uri)).delete();
  } catch {
    // Android clears the cache directory by itself.
  }
}

/** Where Expo's camera, picker, image editor and recorder leave their files. */
const MEDIA_FOLDERS = ['Camera', 'ImagePicker', 'ImageManipulator', 'Audio'];

/** Deletes the photos and recordings in the cache directory that are older than `time`, in ms. */
export async function deleteMediaBefore(time: number): Promise<void> {
  const { Directory, File, Paths } = await import('expo-file-system');
  for (const name of MEDIA_FOLDERS) {
    const folder = new Directory(Paths.cache, name);
    for (const file of folder.exists ? folder.list() : []) {
      if (!(file instanceof File) || (file.modificationTime ?? time) >= time) continue;
      await deleteFile(file.uri);
    }
  }
}

/** Asks for a folder and copies the file there. Rejects when none is granted. */
export async function saveToFolder({ uri, name, mime }: SharedFile): Promise<string> {
  const { Directory } = await import('expo-file-system');
  const folder = await Directory.pickDirectoryAsync();
  const bytes = await (await fileAt(uri)).bytes();
  const copy = folder.createFile(name, mime ?? null);
  copy.write(bytes);
  return copy.uri;
}

const GRANT_READ_PERMISSION = 1;

/**
 * Rejects when no app takes the file. Android resolves only when the user comes back, normally
 * with "canceled", so the result says nothing.
 */
export async function openInViewer(file: SharedFile): Promise<void> {
  const { startActivityAsync } = await import('expo-intent-launcher');
  await startActivityAsync('android.intent.action.VIEW', {
    data: (await fileAt(await underItsName(file))).contentUri,
    flags: GRANT_READ_PERMISSION,
    type: file.mime,
  });
}

/** Makes an imported asset readable by `readText` and `readBase64`; returns its URI. */
export async function assetFile(module: number): Promise<string> {
  const { Asset } = await import('expo-asset');
  // A release build marks its images as downloaded, though they are resources and not files.
  const { name, type, hash, uri } = Asset.fromModule(module);
  const asset = await new Asset({ name, type, hash, uri }).downloadAsync();
  return asset.localUri ?? asset.uri;
}
