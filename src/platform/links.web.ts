/*
 * Opens links from the web build and passes on links that reach the app. A link is checked,
 * normalized and recorded with the device module before the browser sees it; openLink and
 * openWebLink turn a rejection into false.
 */
import { isSafeLink, isWebLink, normalizeLink } from '@/lib/links';

import { recordCall, deviceStart, on, isInteractive } from './device';

export async function openLinkOrThrow(link: string): Promise<void> {
  if (!isSafeLink(link)) throw new Error('This link cannot be opened.');
  const url = normalizeLink(link);
  if (!recordCall('links', 'open', { url }, true)) throw new Error();
  // Outside interactive mode the link counts as opened once it is recorded.
  if (isInteractive()) openInBrowser(url);
}

export const openLink = (url: string): Promise<boolean> =>
  openLinkOrThrow(url).then(
    () => true,
    () => false,
  );

export const openWebLink = async (url: string): Promise<boolean> => isWebLink(url) && openLink(url);

function openInBrowser(url: string) {
  if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
  else if (/^(mailto|tel|sms):/i.test(url)) window.location.assign(url);
}

export const launchLink = async (): Promise<string | null> => deviceStart().launch?.link ?? null;

export const onLink = (listener: (url: string) => void) =>
  on<{ url: string }>('links', 'url', ({ url }) => listener(url));
