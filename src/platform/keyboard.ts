import { Keyboard } from 'react-native';

import type { Unsubscribe } from './types';

/** Without the navigation bar, which the keyboard covers too; 0 while it is hidden. */
export const keyboardHeight = (): number => Keyboard.metrics()?.height ?? 0;

export function onKeyboardChange(listener: () => void): Unsubscribe {
  const subscriptions = [
    Keyboard.addListener('keyboardDidShow', listener),
    Keyboard.addListener('keyboardDidHide', listener),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}
