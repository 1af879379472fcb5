import type { Download } from './types';

/**
 * Asks for a file at just this address: a redirect fails the download, and no cookie goes along.
 * The answer is read like that of `fetch`.
 */
export async function download(url: string, { headers, signal }: Download): Promise<Response> {
  const { fetch } = await import('expo/fetch');
  const answer = await fetch(url, { headers, signal, credentials: 'omit', redirect: 'error' });
  return answer as unknown as Response;
}

/** Keeps a file among the phone's temporary ones, in place of one with the same name. */
export async function writeTemporary(name: string, data: Uint8Array): Promise<string> {
  const { File, Paths } = await import('expo-file-system');
  const file = new File(Paths.cache, name);
  file.create({ overwrite: true });
  file.write(data);
  return file.uri;
}

/** A file that is gone already, or can't be deleted, is passed over. */
export async function deleteFile(uri: string): Promise<void> {
  try {
    const { File } = await import('expo-file-system');
    new File(uri).delete();
  } catch {
    // The system clears its temporary files by itself.
  }
}
