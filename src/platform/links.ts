import { Linking } from 'react-native';

import { isSafeLink, isWebLink, normalizeLink } from '@/lib/links';

import type { Unsubscribe } from './types';

/** Like `openLink`, but rejects with the reason. */
export async function openLinkOrThrow(url: string): Promise<void> {
  if (!isSafeLink(url)) throw new Error('This link cannot be opened.');
  await Linking.openURL(normalizeLink(url));
}

/** Opens a URL in whichever app handles it; false when none does, or its scheme is unsafe. */
export const openLink = (url: string): Promise<boolean> =>
  openLinkOrThrow(url).then(
    () => true,
    () => false,
  );

/** Like `openLink`, but only for http and https. */
export const openWebLink = async (url: string): Promise<boolean> => isWebLink(url) && openLink(url);

/** The link that started the app. */
export const launchLink = (): Promise<string | null> => Linking.getInitialURL().catch(() => null);
export function onLink(listener: (url: string) => void): Unsubscribe {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
