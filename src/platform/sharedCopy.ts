import { plainName } from './fileNames';
import type { SharedFile } from './types';

/**
 * Returns the URI of a copy that has the file's `name`, unless the file itself has it. Other apps
 * show that name, while the print service names its files at random.
 */
export async function underItsName({ uri, name }: SharedFile): Promise<string> {
  const { Directory, File, Paths } = await import('expo-file-system');
  const file = new File(uri);
  if (new File(file.parentDirectory, plainName(name)).uri === file.uri) return uri;
  // A folder for each file, so that two documents of the same name don't replace each other.
  const folder = new Directory(Paths.cache, 'shared', file.name.replace(/\W+/g, '_'));
  folder.create({ intermediates: true, idempotent: true });
  const copy = new File(folder, plainName(name));
  await file.copy(copy, { overwrite: true });
  return copy.uri;
}
