/*
 * Shows a status text beside an icon in a tinted row, coloured by the theme that the caller
 * passes. The live region is the text alone, not the row around it.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';

/** A status message, such as "a code was sent". */
export function InfoBanner({ text, theme }: { text: string; theme: AppTheme }) {
  const styles = stylesFor(theme, makeStyles);
  // A form can keep the banner in its layout and hide it by clearing the text.
  if (!text) return null;
  return (
    <HStack gap={9} role="status" style={styles.box}>
      <Icon name="information-circle-outline" size={18} color={theme.primary} />
      <Text aria-live="polite" variant="small" style={styles.text}>
        {text}
      </Text>
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    box: {
      paddingHorizontal: 12,
      paddingVertical: 10,
      borderRadius: 12,
      backgroundColor: t.goldSoft,
    },
    text: { flex: 1, color: t.ink },
  });
