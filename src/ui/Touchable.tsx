import { useRef, useState } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  TouchableOpacity,
  type GestureResponderEvent,
  type TouchableOpacityProps,
  type ViewStyle,
} from 'react-native';

import { isPromise } from '@/lib/promise';
import { useTheme } from '@/theme/current';

import { a11yStateProps } from './a11y/aria';
import { HitSlop } from './a11y/HitSlop';
import { useRefocusWhenEnabled } from './a11y/screenFocus';
import { useCornerShape, useA11yLabel } from './displayPrefs';
import { useFormLock } from './forms/FormLock';
import { isSecondTap } from './secondTap';
import { View } from './View';

type PressHandler = (event: GestureResponderEvent) => unknown;

export interface TouchableProps extends Omit<TouchableOpacityProps, 'onPress'> {
  /**
   * If it returns a promise, the touchable shows a spinner and ignores presses until it settles.
   */
  onPress?: PressHandler;
  /** Calls `onPress` on every tap, even while an earlier promise is pending. */
  noPressLoading?: boolean;
  /** Forces the busy state. */
  loading?: boolean;
  ref?: React.Ref<React.ComponentRef<typeof TouchableOpacity>>;
}

/**
 * The app's `TouchableOpacity`, with a busy state for async press handlers. It ignores the second
 * tap of a double tap whose first one hit another touchable, so where a touchable can stand for
 * another thing than before, as in a recycled row, it needs a `key`.
 */
export function Touchable({
  onPress,
  noPressLoading,
  loading = false,
  disabled,
  accessibilityRole = onPress && 'button',
  accessibilityLabel,
  accessibilityState,
  hitSlop,
  style,
  children,
  ...rest
}: TouchableProps) {
  const [isPending, setPending] = useState(false);
  const busy = loading || isPending;
  const running = useRef(false);
  const isDisabled = useFormLock() || !!disabled || busy;
  const label = useA11yLabel(accessibilityLabel);
  const rememberPressed = useRefocusWhenEnabled(isDisabled);
  const handlePress = (event: GestureResponderEvent) => {
    if (isSecondTap(event, running)) return undefined;
    rememberPressed(event);
    return noPressLoading ? onPress?.(event) : pressOnce(running, setPending, onPress, event);
  };
  return (
    <TouchableOpacity
      activeOpacity={0.7}
      {...a11yStateProps(
        { role: accessibilityRole, label },
        { ...accessibilityState, disabled: isDisabled, busy: busy || accessibilityState?.busy },
      )}
      {...rest}
      // On the web, the tab order of `a11yStateProps` would win over `focusable`.
      {...(rest.focusable === false && { tabIndex: -1 })}
      accessibilityRole={accessibilityRole}
      accessibilityLabel={label}
      disabled={isDisabled}
      hitSlop={hitSlop}
      onPress={onPress && handlePress}
      style={useCornerShape(style)}
    >
      {hitSlop ? <HitSlop insets={hitSlop} /> : null}
      {children}
      {busy && <BusyOverlay borderRadius={StyleSheet.flatten(style)?.borderRadius} />}
    </TouchableOpacity>
  );
}

/** Guards with a ref, since several taps can arrive before the next render. */
function pressOnce(
  running: { current: boolean },
  setBusy: (busy: boolean) => void,
  onPress: PressHandler | undefined,
  event: GestureResponderEvent,
) {
  if (running.current) return;
  running.current = true;
  let result: unknown;
  try {
    result = onPress?.(event);
  } finally {
    running.current = isPromise(result);
  }
  if (isPromise(result)) {
    const settle = () => setBusy((running.current = false));
    setBusy(true);
    result.then(settle, settle);
  }
  return result;
}

function BusyOverlay({ borderRadius = 12 }: Pick<ViewStyle, 'borderRadius'>) {
  const theme = useTheme();
  const backgroundColor = theme.dark ? 'rgba(0,0,0,0.55)' : 'rgba(255,255,255,0.72)';
  return (
    <View style={[styles.busy, { backgroundColor, borderRadius }]}>
      <ActivityIndicator size="small" color={theme.primary} accessibilityLabel="Working" />
    </View>
  );
}

const styles = StyleSheet.create({
  busy: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
