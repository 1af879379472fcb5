import { Keyboard, Platform } from 'react-native';

export const dismissKeyboard = () => Keyboard.dismiss();

/** A `keyboardDismissMode`. The web would also blur an input that is scrolled into view. */
export const ON_DRAG = Platform.OS === 'web' ? 'none' : 'on-drag';

/** Returns the unsubscribe function. A browser never reports it. */
export function onKeyboardHidden(listener: () => void) {
  const subscription = Keyboard.addListener('keyboardDidHide', listener);
  return () => subscription.remove();
}
