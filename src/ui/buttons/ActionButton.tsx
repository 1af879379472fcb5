import { ActivityIndicator, StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { legible, readableOn } from '@/theme/readableOn';

import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';
import { Touchable, type TouchableProps } from '../Touchable';
import { useActionPress, type Action } from './useActionPress';

export interface ActionButtonProps extends Omit<TouchableProps, 'onPress' | 'children'> {
  title?: string;
  /** The same as `title`, which goes before it. */
  label?: string;
  onPress?: Action;
  /** Takes a failure of the action; without it, a dialog tells of it. */
  onError?: (failure: unknown) => void;
  loading?: boolean;
  icon?: IconName;
  /** The fill, or the border of the outline look; without it, the theme's primary colour. */
  color?: string;
  textColor?: string;
  variant?: 'primary' | 'danger' | 'outline';
}

const DANGER = '#dc2626';

/** The app's button: it runs one action at a time and shows that it does. */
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
  const working = loading || busy;
  const blocked = !!disabled || working;
  const filled = variant === 'primary' || variant === 'danger';
  const own = color ?? theme.primary;
  const fill = variant === 'danger' ? DANGER : own;
  const ink = textColor ?? (filled ? readableOn(fill) : legible(own, theme.bg));
  const text = title || label;

  return (
    <Touchable
      activeOpacity={0.8}
      {...rest}
      noPressLoading
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel ?? text}
      accessibilityState={{ busy: working }}
      disabled={blocked}
      onPress={press}
      style={[
        styles.frame,
        { borderColor: fill, backgroundColor: filled ? fill : 'transparent' },
        blocked && styles.blocked,
        style,
      ]}
    >
      {working ? (
        <ActivityIndicator aria-hidden size="small" color={ink} />
      ) : icon ? (
        <Icon name={icon} size={19} color={ink} />
      ) : null}
      <Text style={[styles.text, { color: ink }]}>{text}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  frame: {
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
