/*
 * Lays a spinner and an optional label over the upper part of its parent. It takes no touches, so
 * what lies beneath can still be used while it loads.
 */
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

export function LoadingOverlay({ label }: { label?: string }) {
  const theme = useTheme();
  return (
    <View style={styles.overlay}>
      <GlowSpinner size="large" color={theme.primary} />
      {label ? <Text tone="sub">{label}</Text> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: {
    position: 'absolute',
    top: 80,
    left: 0,
    right: 0,
    alignItems: 'center',
    gap: 16,
    pointerEvents: 'none',
  },
});
