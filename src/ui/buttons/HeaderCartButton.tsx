import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';

import { IconButton } from './IconButton';
import { CountBadge } from '../layout/Badge';
import { View } from '../View';

interface HeaderCartButtonProps {
  count?: number;
  onPress?: () => unknown;
  /** Lies on a picture instead of the page's ground. */
  light?: boolean;
  theme?: AppTheme;
}

/** Opens the cart and says how much is in it. */
export function HeaderCartButton({
  count = 0,
  onPress,
  light = false,
  theme,
}: HeaderCartButtonProps) {
  const current = useTheme();
  const { ink } = theme ?? current;
  return (
    <View>
      <IconButton
        look="raised"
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
