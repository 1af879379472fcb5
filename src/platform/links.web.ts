import { isSafeLink, isWebLink, normalizeLink } from '@/lib/links';

import { recordCall, deviceStart, on, isInteractive, reply } from './device';

export async function openLink(link: string): Promise<boolean> {
  if (!isSafeLink(link)) return false;
  const url = normalizeLink(link);
  try {
    const opened = recordCall('links', 'open', { url }, true);
    if (opened && isInteractive()) openInBrowser(url);
    return opened;
  } catch {
    return false;
  }
}

export const openWebLink = async (url: string): Promise<boolean> => isWebLink(url) && openLink(url);

function openInBrowser(url: string) {
  if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
  else if (/^(mailto|tel|sms):/i.test(url)) window.location.assign(url);
}

export async function canOpenLink(_url: string): Promise<boolean> {
  return reply('links', 'can', true);
}

export const launchLink = async (): Promise<string | null> => deviceStart().launch?.link ?? null;

export const onLink = (listener: (url: string) => void) =>
  on<{ url: string }>('links', 'url', ({ url }) => listener(url));
