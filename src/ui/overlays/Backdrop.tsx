import { Platform, Pressable, StyleSheet } from 'react-native';

/** What lies around a dialog: a touch there closes it. The keyboard has the cross and the back key. */
export const Backdrop = ({ onPress }: { onPress: () => void }) => (
  <Pressable aria-hidden {...unreachable} onPress={onPress} style={StyleSheet.absoluteFill} />
);

/** In a browser, the toolkit's dialogs would put the focus even on what the tab key skips. */
const unreachable: object = Platform.select({
  web: { tabIndex: null },
  default: { focusable: false },
});
