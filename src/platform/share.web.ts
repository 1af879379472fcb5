import { ask, personAtHand, reply } from './device';
import type { SharedFile } from './types';

/** A browser has no share sheet to rely on: it copies the text. */
export async function shareText(message: string): Promise<boolean> {
  try {
    const shared = ask('share', 'text', { message }, true);
    if (shared && personAtHand()) await navigator.clipboard.writeText(message);
    return shared;
  } catch {
    return false;
  }
}

export const canShareFiles = async (): Promise<boolean> => reply('share', 'available', true);

/** … and saves the file. */
export async function shareFile({ uri, name, mime, title }: SharedFile): Promise<boolean> {
  try {
    const shared = ask('share', 'file', { name, mime, title }, true);
    if (shared && personAtHand()) {
      const link = document.createElement('a');
      Object.assign(link, { href: uri, download: name, target: '_blank', rel: 'noopener' }).click();
    }
    return shared;
  } catch {
    return false;
  }
}
