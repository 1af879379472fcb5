import { BackHandler } from 'react-native';

import type { Unsubscribe } from './types';

/** The newest listener runs first; returning true marks the press as handled. */
export function onBackKey(listener: () => boolean): Unsubscribe {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}
