import { ActivityIndicator, StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { legible, readableOn } from '@/theme/readableOn';

import { useActionPress, type Action } from './useActionPress';
import { useFormLock } from '../forms/FormLock';
import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';
import { Touchable, type TouchableProps } from '../Touchable';

export interface ActionButtonProps extends Omit<TouchableProps, 'onPress' | 'children'> {
  title?: string;
  /** Used when `title` is empty. */
  label?: string;
  onPress?: Action;
  /** Handles an error from `onPress` in place of the default alert. */
  onError?: (error: unknown) => void;
  loading?: boolean;
  icon?: IconName;
  /** The fill, or the border of the outline variant. Defaults to the theme's primary colour. */
  color?: string;
  textColor?: string;
  variant?: 'primary' | 'danger' | 'outline';
}

const DANGER = '#dc2626';

/** The default button. Shows a spinner and ignores presses while an async `onPress` runs. */
export function ActionButton({
  title,
  label,
  onPress,
  onError,
  loading = false,
  disabled,
  icon,
  color,
  textColor,
  variant = 'primary',
  style,
  accessibilityLabel,
  ...rest
}: ActionButtonProps) {
  const theme = useTheme();
  const { press, busy } = useActionPress(onPress, !!disabled || loading, onError);
  const isBusy = loading || busy;
  const blocked = useFormLock() || !!disabled || isBusy;
  const filled = variant === 'primary' || variant === 'danger';
  const accent = color ?? theme.primary;
  const fill = variant === 'danger' ? DANGER : accent;
  const foreground = textColor ?? (filled ? readableOn(fill) : legible(accent, theme.bg));
  const text = title || label;

  return (
    <Touchable
      activeOpacity={0.8}
      {...rest}
      noPressLoading
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel ?? text}
      accessibilityState={{ busy: isBusy }}
      disabled={blocked}
      onPress={press}
      style={[
        styles.button,
        { borderColor: fill, backgroundColor: filled ? fill : 'transparent' },
        blocked && styles.blocked,
        style,
      ]}
    >
      {isBusy ? (
        <ActivityIndicator aria-hidden size="small" color={foreground} />
      ) : icon ? (
        <Icon name={icon} size={19} color={foreground} />
      ) : null}
      {/* Any larger, and several buttons side by side cut their words. */}
      <Text maxFontSizeMultiplier={1.5} style={[styles.text, { color: foreground }]}>
        {text}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 9,
    minHeight: 48,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 14,
  },
  blocked: { opacity: 0.55 },
  text: {
    flexShrink: 1,
    fontSize: 15,
    lineHeight: 21,
    fontWeight: '700',
    textAlign: 'center',
  },
});
