import { ask, deviceStart, on, personAtHand, reply } from './device';

export async function openLink(url: string): Promise<boolean> {
  try {
    const opened = ask('links', 'open', { url }, true);
    if (opened && personAtHand()) openForReal(url);
    return opened;
  } catch {
    return false;
  }
}

/** Only what a browser hands on by itself: a link from a server may not run as a script here. */
function openForReal(url: string) {
  if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
  else if (/^(mailto|tel|sms):/i.test(url)) window.location.assign(url);
}

export async function canOpenLink(_url: string): Promise<boolean> {
  return reply('links', 'can', true);
}

export const launchLink = async (): Promise<string | null> => deviceStart().launch?.link ?? null;

export const onLink = (listener: (url: string) => void) =>
  on<{ url: string }>('links', 'url', ({ url }) => listener(url));
