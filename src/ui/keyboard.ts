import { useSyncExternalStore } from 'react';
import { Keyboard, Platform } from 'react-native';

import { keyboardHeight, onKeyboardChange } from '@/platform/keyboard';

import { useBottomInset } from './layout/insets';

export const dismissKeyboard = () => Keyboard.dismiss();

/** A `keyboardDismissMode`. The web would also blur an input that is scrolled into view. */
export const ON_DRAG = Platform.OS === 'web' ? 'none' : 'on-drag';

/** Returns the unsubscribe function. */
export const onKeyboardHidden = (listener: () => void) =>
  onKeyboardChange(() => void (keyboardHeight() || listener()));

/**
 * How much the keyboard covers at the window's bottom; 0 while it is hidden. Android doesn't shrink
 * the window for it, so whatever floats there has to move up by itself.
 */
export function useKeyboardInset(): number {
  const height = useSyncExternalStore(onKeyboardChange, keyboardHeight);
  const navigationBar = useBottomInset();
  return height && height + navigationBar;
}
