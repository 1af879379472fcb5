/*
 * Shows a cart icon button with a count badge laid over it, and puts the same count into the
 * button's label. `light` takes precedence over the theme's ink colour and clears the raised
 * background.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';

import { IconButton } from './IconButton';
import { CountBadge } from '../layout/Badge';
import { View } from '../View';

interface HeaderCartButtonProps {
  count?: number;
  onPress?: () => unknown;
  /** For use over an image. */
  light?: boolean;
  theme?: AppTheme;
}

export function HeaderCartButton({
  count = 0,
  onPress,
  light = false,
  theme,
}: HeaderCartButtonProps) {
  const appTheme = useTheme();
  const { ink } = theme ?? appTheme;
  // A count of 3 is labelled "Cart, 3"; zero gives just "Cart".
  return (
    <View>
      <IconButton
        variant="raised"
        icon="bag-handle-outline"
        label={count > 0 ? `Cart, ${count}` : 'Cart'}
        iconSize={21}
        color={light ? '#ffffff' : ink}
        onPress={onPress}
        style={light && styles.light}
      />
      <CountBadge count={count} />
    </View>
  );
}

const styles = StyleSheet.create({ light: { backgroundColor: 'transparent' } });
