import { BackHandler } from 'react-native';

import type { Unsubscribe } from './types';

/** The newest listener hears the back key first; one that answers true has handled it. */
export function onBackKey(listener: () => boolean): Unsubscribe {
  const listening = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => listening.remove();
}
