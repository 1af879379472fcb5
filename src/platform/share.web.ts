import { recordCall, isInteractive, reply } from './device';
import type { SharedFile } from './types';

/** Browsers have no reliable share sheet, so this copies the text. */
export async function shareText(message: string): Promise<boolean> {
  try {
    const shared = recordCall('share', 'text', { message }, true);
    if (shared && isInteractive()) await navigator.clipboard.writeText(message);
    return shared;
  } catch {
    return false;
  }
}

export const canShareFiles = async (): Promise<boolean> => reply('share', 'available', true);

/** Downloads the file instead of sharing it. */
export async function shareFile({ uri, name, mime, title }: SharedFile): Promise<boolean> {
  try {
    const shared = recordCall('share', 'file', { name, mime, title }, true);
    if (shared && isInteractive()) {
      const link = document.createElement('a');
      Object.assign(link, { href: uri, download: name, target: '_blank', rel: 'noopener' }).click();
    }
    return shared;
  } catch {
    return false;
  }
}
