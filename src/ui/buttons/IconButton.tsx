import type { StyleProp, ViewStyle } from 'react-native';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';

import { hitSlopFor } from '../a11y/touchTarget';
import { Icon, type IconName } from '../Icon';
import { Touchable } from '../Touchable';

interface IconButtonProps {
  icon: IconName;
  /** What a screen reader says, such as "Close". */
  label: string;
  onPress?: () => unknown;
  /** `plain` is the glyph alone, `raised` stands on a tile, `round` on a disc. */
  look?: 'plain' | 'raised' | 'round';
  size?: number;
  iconSize?: number;
  color?: string;
  /** For a button that switches something on and off, such as a heart. */
  selected?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A glyph to press. However small it is drawn, it can be hit on 48 by 48. */
export function IconButton({
  icon,
  label,
  onPress,
  look = 'plain',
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
        look !== 'plain' && styles.tile,
        look === 'round' && { borderRadius: size / 2 },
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
