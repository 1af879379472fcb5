import { AccessibilityInfo, Appearance, AppState } from 'react-native';

import type { ColourScheme, Unsubscribe } from './types';

export const isForeground = () => AppState.currentState === 'active';

const onState = (wanted: string, listener: () => void): Unsubscribe => {
  const listening = AppState.addEventListener('change', (state) => {
    if (state === wanted) listener();
  });
  return () => listening.remove();
};
export const onForeground = (listener: () => void) => onState('active', listener);
export const onBackground = (listener: () => void) => onState('background', listener);

const known = (scheme: unknown): ColourScheme => (scheme === 'dark' ? 'dark' : 'light');
export const colourScheme = () => known(Appearance.getColorScheme());
export function onColourScheme(listener: (scheme: ColourScheme) => void): Unsubscribe {
  const listening = Appearance.addChangeListener((now) => listener(known(now.colorScheme)));
  return () => listening.remove();
}

export const reduceMotion = () => AccessibilityInfo.isReduceMotionEnabled().catch(() => false);
export function onReduceMotion(listener: (reduced: boolean) => void): Unsubscribe {
  const listening = AccessibilityInfo.addEventListener('reduceMotionChanged', listener);
  return () => listening.remove();
}

/** The colour behind the app's own views, seen while it starts, turns or resizes. */
export function setRootBackground(colour: string) {
  import('expo-system-ui').then((ui) => ui.setBackgroundColorAsync(colour)).catch(() => undefined);
}

/** Hears each time the phone gets back onto the network. */
export function onOnline(listener: () => void): Unsubscribe {
  const listening = import('expo-network').then(async (network) => {
    // Who begins to listen while the phone is offline is told of its return as well.
    let online = (await network.getNetworkStateAsync()).isConnected === true;
    return network.addNetworkStateListener(({ isConnected }) => {
      if (isConnected && !online) listener();
      online = isConnected === true;
    });
  });
  return () => void listening.then((network) => network.remove());
}
