import { ask, deviceStart, on, reply } from './device';

export async function openLink(url: string): Promise<boolean> {
  try {
    return ask('links', 'open', { url }, true);
  } catch {
    return false;
  }
}
export async function canOpenLink(_url: string): Promise<boolean> {
  return reply('links', 'can', true);
}
export const launchLink = async (): Promise<string | null> => deviceStart().launch?.link ?? null;
export const onLink = (listener: (url: string) => void) =>
  on<{ url: string }>('links', 'url', ({ url }) => listener(url));
