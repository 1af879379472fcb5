/*
 * Draws a round back button on fixed white. The icon takes its ink from the light card theme,
 * because the ink of a dark theme is meant for dark backgrounds and could vanish on white.
 */
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { IconButton } from '@/ui/buttons/IconButton';

/** White like the card below it, in light and dark. */
export function BackButton({ onPress }: { onPress?: () => void }) {
  const cardTheme = lightCardTheme(useTheme());
  return (
    <IconButton
      icon="arrow-back"
      label="Go back"
      variant="round"
      color={cardTheme.ink}
      onPress={onPress}
      style={styles.white}
    />
  );
}

const styles = StyleSheet.create({ white: { backgroundColor: '#ffffff' } });
