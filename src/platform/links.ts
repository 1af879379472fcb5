import { Linking } from 'react-native';

import type { Unsubscribe } from './types';

/** Opens a URL in whichever app handles it; false when none does. */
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
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
