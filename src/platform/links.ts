import { Linking } from 'react-native';

import type { Unsubscribe } from './types';

/** Hands a link to whatever on the phone opens it; false when nothing does. */
export const openLink = (url: string): Promise<boolean> =>
  Linking.openURL(url).then(
    () => true,
    () => false,
  );
export const canOpenLink = (url: string): Promise<boolean> =>
  Linking.canOpenURL(url).catch(() => false);
/** The link that started the app. */
export const launchLink = (): Promise<string | null> => Linking.getInitialURL().catch(() => null);
export function onLink(listener: (url: string) => void): Unsubscribe {
  const listening = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => listening.remove();
}
