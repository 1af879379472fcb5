import { Share } from 'react-native';

import type { SharedFile } from './types';

export const shareText = (message: string): Promise<boolean> =>
  Share.share({ message }).then(
    (result) => result.action === Share.sharedAction,
    () => false,
  );

/** Whether the phone has a share sheet for files. */
export async function canShareFiles(): Promise<boolean> {
  try {
    const { isAvailableAsync } = await import('expo-sharing');
    return await isAvailableAsync();
  } catch {
    return false;
  }
}

/** Rejects with the share sheet's own error. */
export async function openShareSheet({ uri, mime, title, uti }: SharedFile): Promise<void> {
  const { shareAsync } = await import('expo-sharing');
  await shareAsync(uri, { mimeType: mime, dialogTitle: title, UTI: uti });
}

export const shareFile = (file: SharedFile): Promise<boolean> =>
  openShareSheet(file).then(
    () => true,
    () => false,
  );
