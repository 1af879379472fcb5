/*
 * Wraps the blob in a `File`, so the part carries its name.
 */
import { readBlob } from './browser/blobs';

export async function filePart(uri: string, name: string, type: string): Promise<Blob> {
  return new File([await readBlob(uri)], name, { type });
}
