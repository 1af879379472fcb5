import { ask } from './device';
import type { SharedFile } from './types';

export async function shareText(message: string): Promise<boolean> {
  try {
    return ask('share', 'text', { message }, true);
  } catch {
    return false;
  }
}

export async function shareFile({ name, mime, title }: SharedFile): Promise<boolean> {
  try {
    return ask('share', 'file', { name, mime, title }, true);
  } catch {
    return false;
  }
}
