import { showAlert } from './alerts';
import { saveAsDownload } from './browser/blobs';
import { recordCall, isInteractive, reply } from './device';
import type { SharedFile } from './types';

/** Browsers have no reliable share sheet, so this copies the text. */
export async function openTextShare(message: string, title?: string): Promise<boolean> {
  const shared = recordCall('share', 'text', { message, ...(title && { title }) }, true);
  if (shared && isInteractive()) await copyText(message);
  return shared;
}

/** Shows the text if the browser doesn't let the app copy it. */
async function copyText(text: string) {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    return showAlert('Copy this text to share it', text);
  }
  showAlert('Text copied', 'Paste it wherever you want to share it.');
}

export const shareText = (message: string): Promise<boolean> =>
  openTextShare(message).catch(() => false);

export const canShareFiles = async (): Promise<boolean> => reply('share', 'available', true);

/** Downloads the file instead of sharing it. */
export async function openShareSheet({ uri, name, mime, title }: SharedFile): Promise<void> {
  if (!recordCall('share', 'file', { name, mime, title, uri }, true)) {
    throw new Error('The file was not shared.');
  }
  await saveAsDownload(uri, name);
}

export const shareFile = (file: SharedFile): Promise<boolean> =>
  openShareSheet(file).then(
    () => true,
    () => false,
  );
