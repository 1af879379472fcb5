/*
 * Shows a short notice with an icon in a tinted box, and nothing while the text is empty. The
 * caller passes the theme, so the box can match a card that differs from the app's current theme.
 * The polite live region lets a screen reader announce a new text without interrupting.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

/** What has been done so far, such as a code that was sent. */
export function Info({ text, theme }: { text: string; theme: AppTheme }) {
  const styles = stylesFor(theme, makeStyles);
  if (!text) return null;
  return (
    <View role="status" accessibilityLiveRegion="polite" style={styles.box}>
      <Icon name="information-circle-outline" size={18} color={theme.gold} />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 9,
      paddingHorizontal: 12,
      paddingVertical: 10,
      borderRadius: 12,
      backgroundColor: t.goldSoft,
    },
    text: { flex: 1, color: t.ink, fontSize: 13, lineHeight: 19 },
  });
