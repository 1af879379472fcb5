/*
 * Shows an icon and a number side by side in a rounded pill, in the colours of the current theme.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';

interface CountPillProps {
  icon: IconName;
  count: number;
  filled?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function CountPill({ icon, count, filled = true, style }: CountPillProps) {
  const { primary, onPrimary, sub, ink } = useTheme();
  const color = filled ? onPrimary : sub;
  const backgroundColor = filled ? primary : alpha(ink, 0.06);
  // `style` comes last, so a caller can override the size and even the background.
  return (
    <HStack gap={3} style={[styles.pill, { backgroundColor }, style]}>
      <Icon name={icon} size={14} color={color} />
      <Text variant="caption" weight="700" translate={false} style={{ color }}>
        {count}
      </Text>
    </HStack>
  );
}

/**
 * The radius is half the minimum height, which makes the ends semicircles at that height.
 */
const styles = StyleSheet.create({
  pill: { minHeight: 26, paddingLeft: 8, paddingRight: 10, borderRadius: 13 },
});
