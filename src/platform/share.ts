import { Share } from 'react-native';

import { underItsName } from './sharedCopy';
import type { SharedFile } from './types';

/** False when the user cancels; rejects with the share sheet's own error. */
export const openTextShare = async (message: string, title?: string): Promise<boolean> =>
  (await Share.share({ message, title })).action === Share.sharedAction;

export const shareText = (message: string): Promise<boolean> =>
  openTextShare(message).catch(() => false);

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
export async function openShareSheet(file: SharedFile): Promise<void> {
  const { shareAsync } = await import('expo-sharing');
  const { mime, title, uti } = file;
  await shareAsync(await underItsName(file), { mimeType: mime, dialogTitle: title, UTI: uti });
}

export const shareFile = (file: SharedFile): Promise<boolean> =>
  openShareSheet(file).then(
    () => true,
    () => false,
  );
