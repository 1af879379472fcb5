import type { StyleProp, ViewStyle } from 'react-native';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';

import { hitSlopFor } from '../a11y/touchTarget';
import { Icon, type IconName } from '../Icon';
import { Touchable } from '../Touchable';

interface IconButtonProps {
  icon: IconName;
  /** Accessibility label, such as "Close". */
  label: string;
  onPress?: () => unknown;
  /** `plain` is the bare icon; `raised` adds a rounded square background, `round` a circle. */
  variant?: 'plain' | 'raised' | 'round';
  size?: number;
  iconSize?: number;
  color?: string;
  /** For toggle buttons, such as the wishlist heart. */
  selected?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** An icon-only button whose touch target is at least 48 × 48 at any size. */
export function IconButton({
  icon,
  label,
  onPress,
  variant = 'plain',
  size = 48,
  iconSize = 22,
  color,
  selected,
  disabled,
  style,
}: IconButtonProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ selected }}
      activeOpacity={0.7}
      disabled={disabled}
      hitSlop={hitSlopFor(size)}
      onPress={onPress}
      style={[
        styles.button,
        { width: size, height: size },
        variant !== 'plain' && styles.tile,
        variant === 'round' && { borderRadius: size / 2 },
        disabled && styles.disabled,
        style,
      ]}
    >
      <Icon name={icon} size={iconSize} color={color ?? theme.ink} />
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    button: { alignItems: 'center', justifyContent: 'center' },
    tile: {
      borderRadius: 13,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.surface,
    },
    disabled: { opacity: 0.5 },
  });
