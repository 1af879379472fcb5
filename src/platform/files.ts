import type { Download } from './types';

/** Fetches exactly this URL: a redirect fails the download, and no cookies are sent. */
export async function download(url: string, { headers, signal }: Download): Promise<Response> {
  const { fetch } = await import('expo/fetch');
  const response = await fetch(url, { headers, signal, credentials: 'omit', redirect: 'error' });
  return response as unknown as Response;
}

/** Writes a file to the cache directory, overwriting one of the same name; returns its URI. */
export async function writeTemporary(name: string, data: Uint8Array): Promise<string> {
  const { File, Paths } = await import('expo-file-system');
  const file = new File(Paths.cache, name);
  file.create({ overwrite: true });
  file.write(data);
  return file.uri;
}

/** Ignores a file that is missing or can't be deleted. */
export async function deleteFile(uri: string): Promise<void> {
  try {
    const { File } = await import('expo-file-system');
    new File(uri).delete();
  } catch {
    // Android clears the cache directory by itself.
  }
}
