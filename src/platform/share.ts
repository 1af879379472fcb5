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

export async function shareFile({ uri, mime, title }: SharedFile): Promise<boolean> {
  try {
    const { shareAsync } = await import('expo-sharing');
    await shareAsync(uri, { mimeType: mime, dialogTitle: title });
    return true;
  } catch {
    return false;
  }
}
