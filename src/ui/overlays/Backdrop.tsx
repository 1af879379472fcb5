import { Platform, Pressable, StyleSheet } from 'react-native';

/** The pressable area behind a modal. Keyboard users have the close button and Escape instead. */
export const Backdrop = ({ onPress }: { onPress: () => void }) => (
  <Pressable aria-hidden {...notFocusable} onPress={onPress} style={StyleSheet.absoluteFill} />
);

/** react-native-web's Modal would focus it even with `tabIndex={-1}`. */
const notFocusable: object = Platform.select({
  web: { tabIndex: null },
  default: { focusable: false },
});
