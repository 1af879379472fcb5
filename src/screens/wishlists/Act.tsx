/*
 * Draws a compact outlined button with an icon and a label, coloured by the theme's primary colour
 * or, for a destructive action, by a red. The red comes from a hook of its own, so that other
 * components can match it.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

const WARNING_RED = '#c0392b';

export function useWarningRed() {
  const { dark, danger } = useTheme();
  // The theme's own danger colour is used only in dark mode; light mode takes the fixed red.
  return dark ? danger : WARNING_RED;
}

interface ActProps {
  icon: IconName;
  label: string;
  onPress: () => unknown;
  danger?: boolean;
  /** Shows a spinner beside the label and ignores presses. */
  busy?: boolean;
  /**
   * Applied last, so a caller can override the base style, such as `flexGrow: 0` to stop the
   * button from stretching.
   */
  style?: StyleProp<ViewStyle>;
}

/** A small outlined action of a list or a line. */
export function Act({ icon, label, onPress, danger, busy, style }: ActProps) {
  const styles = useStyles(makeStyles);
  const { primary } = useTheme();
  const red = useWarningRed();
  // One colour drives the icon, spinner, label and border, the border at 40% opacity.
  const color = danger ? red : primary;
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={2}
      disabled={busy}
      onPress={onPress}
      style={[styles.act, { borderColor: alpha(color, 0.4) }, style]}
    >
      {busy ? (
        <GlowSpinner aria-hidden size="small" color={color} />
      ) : (
        <Icon name={icon} size={15} color={color} />
      )}
      <Text variant="caption" weight="700" style={{ color }}>
        {label}
      </Text>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    act: {
      flexGrow: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      minHeight: 44,
      paddingHorizontal: 6,
      borderWidth: t.borderWidth,
      borderRadius: t.radii.md,
    },
  });
