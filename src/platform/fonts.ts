import { loadAsync } from 'expo-font';

/** Font files by family name: a packaged file, or an address. */
export type FontFiles = Partial<Record<string, number | string>>;

/** The first page waits until its icons can be drawn. */
export const drawsWithoutFonts: boolean = false;

export const loadFonts = (files: FontFiles): Promise<void> =>
  loadAsync(files as Record<string, number>);
