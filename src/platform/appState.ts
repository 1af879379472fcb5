import { AccessibilityInfo, Appearance, AppState } from 'react-native';

import type { ColourScheme, Unsubscribe } from './types';

export const isForeground = () => AppState.currentState === 'active';

const onState = (wanted: string, listener: () => void): Unsubscribe => {
  const subscription = AppState.addEventListener('change', (state) => {
    if (state === wanted) listener();
  });
  return () => subscription.remove();
};
export const onForeground = (listener: () => void) => onState('active', listener);
export const onBackground = (listener: () => void) => onState('background', listener);

/**
 * Hermes keeps the time zone in which the app was started: it asks the phone only for dates that
 * lie far from the 32 periods that it used last. These are more, and push all others out.
 */
function refreshTimeZone() {
  const months = 8 * 12; // Until the end of 2037; Hermes treats later dates as earlier ones.
  for (let month = 0; month < months; month += 1) {
    new Date(Date.UTC(2030, month)).getTimezoneOffset();
  }
}
// Subscribed before any other listener, so that all of them read the right time.
onForeground(refreshTimeZone);

const toScheme = (scheme: unknown): ColourScheme => (scheme === 'dark' ? 'dark' : 'light');
export const colourScheme = () => toScheme(Appearance.getColorScheme());
export function onColourScheme(listener: (scheme: ColourScheme) => void): Unsubscribe {
  const subscription = Appearance.addChangeListener((preferences) =>
    listener(toScheme(preferences.colorScheme)),
  );
  return () => subscription.remove();
}

export const reduceMotion = () => AccessibilityInfo.isReduceMotionEnabled().catch(() => false);
export function onReduceMotion(listener: (reduced: boolean) => void): Unsubscribe {
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', listener);
  return () => subscription.remove();
}

/** The colour behind the root view, visible during launch, rotation and resizing. */
export function setRootBackground(colour: string) {
  import('expo-system-ui').then((ui) => ui.setBackgroundColorAsync(colour)).catch(() => undefined);
}

/** Calls the listener each time the device comes back online. */
export function onOnline(listener: () => void): Unsubscribe {
  const subscription = import('expo-network').then(async (network) => {
    // Reads the initial state, so that subscribing while offline still reports the reconnect.
    let online = (await network.getNetworkStateAsync()).isConnected === true;
    return network.addNetworkStateListener(({ isConnected }) => {
      if (isConnected && !online) listener();
      online = isConnected === true;
    });
  });
  return () => void subscription.then((active) => active.remove());
}
