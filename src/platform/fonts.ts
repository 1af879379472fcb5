import { loadAsync } from 'expo-font';

/** Font files by family name: a bundled asset or a URL. */
export type FontFiles = Partial<Record<string, number | string>>;

/** The first screen waits for the fonts. */
export const rendersBeforeFonts: boolean = false;

export const loadFonts = (files: FontFiles): Promise<void> =>
  loadAsync(files as Record<string, number>);
