import { Linking } from 'react-native';

import { isSafeLink, isWebLink, normalizeLink } from '@/lib/links';

import type { Unsubscribe } from './types';

/** Opens a URL in whichever app handles it; false when none does, or its scheme is unsafe. */
export async function openLink(url: string): Promise<boolean> {
  if (!isSafeLink(url)) return false;
  return Linking.openURL(normalizeLink(url)).then(
    () => true,
    () => false,
  );
}

/** Like `openLink`, but only for http and https. */
export const openWebLink = async (url: string): Promise<boolean> => isWebLink(url) && openLink(url);

export const canOpenLink = (url: string): Promise<boolean> =>
  Linking.canOpenURL(url).catch(() => false);
/** The link that started the app. */
export const launchLink = (): Promise<string | null> => Linking.getInitialURL().catch(() => null);
export function onLink(listener: (url: string) => void): Unsubscribe {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
