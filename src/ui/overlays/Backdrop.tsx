import { useRef } from 'react';
import { Platform, Pressable, StyleSheet } from 'react-native';

import { isSecondTap } from '../secondTap';

/** The pressable area behind a modal. Keyboard users have the close button and Escape instead. */
export function Backdrop({ onPress }: { onPress: () => void }) {
  const touchable = useRef(null);
  return (
    <Pressable
      aria-hidden
      {...notFocusable}
      onPress={(event) => void (isSecondTap(event, touchable) || onPress())}
      style={StyleSheet.absoluteFill}
    />
  );
}

/** react-native-web's Modal would focus it even with `tabIndex={-1}`. */
const notFocusable: object = Platform.select({
  web: { tabIndex: null },
  default: { focusable: false },
});
