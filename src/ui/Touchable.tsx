import { useRef, useState } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  TouchableOpacity,
  type GestureResponderEvent,
  type TouchableOpacityProps,
} from 'react-native';

import { useTheme } from '@/theme/current';

import { stateFor } from './a11y/aria';
import { HitSlop } from './a11y/HitSlop';
import { useKeptFocus } from './a11y/screenFocus';
import { useCornerShape, useA11yLabel } from './displayPrefs';
import { View } from './View';

type PressHandler = (event: GestureResponderEvent) => unknown;

export interface TouchableProps extends Omit<TouchableOpacityProps, 'onPress'> {
  /** While a promise that it answers is open, the touchable is busy and takes no further press. */
  onPress?: PressHandler;
  /** Every tap counts, also while an earlier one still runs. */
  noPressLoading?: boolean;
  ref?: React.Ref<React.ComponentRef<typeof TouchableOpacity>>;
}

/** Anything that can be pressed. */
export function Touchable({
  onPress,
  noPressLoading,
  disabled,
  accessibilityRole = onPress && 'button',
  accessibilityLabel,
  accessibilityState,
  hitSlop,
  style,
  children,
  ...rest
}: TouchableProps) {
  const [busy, setBusy] = useState(false);
  const running = useRef(false);
  const off = !!disabled || busy;
  const keepFocus = useKeptFocus(off);
  const press = (event: GestureResponderEvent) => {
    keepFocus(event);
    return noPressLoading ? onPress?.(event) : pressOnce(running, setBusy, onPress, event);
  };
  return (
    <TouchableOpacity
      activeOpacity={0.7}
      {...stateFor(accessibilityRole, {
        ...accessibilityState,
        disabled: off,
        busy: busy || accessibilityState?.busy,
      })}
      {...rest}
      accessibilityRole={accessibilityRole}
      accessibilityLabel={useA11yLabel(accessibilityLabel)}
      disabled={off}
      hitSlop={hitSlop}
      onPress={onPress && press}
      style={useCornerShape(style)}
    >
      {hitSlop ? <HitSlop by={hitSlop} /> : null}
      {children}
      {busy && <Working />}
    </TouchableOpacity>
  );
}

const isPromise = (value: unknown): value is PromiseLike<unknown> =>
  typeof (value as PromiseLike<unknown> | null | undefined)?.then === 'function';

/** Several taps may arrive before the first one has redrawn anything. */
function pressOnce(
  running: { current: boolean },
  setBusy: (busy: boolean) => void,
  onPress: PressHandler | undefined,
  event: GestureResponderEvent,
) {
  if (running.current) return;
  running.current = true;
  let answer: unknown;
  try {
    answer = onPress?.(event);
  } finally {
    running.current = isPromise(answer);
  }
  if (isPromise(answer)) {
    const end = () => setBusy((running.current = false));
    setBusy(true);
    answer.then(end, end);
  }
  return answer;
}

function Working() {
  const theme = useTheme();
  const backgroundColor = theme.dark ? 'rgba(0,0,0,0.55)' : 'rgba(255,255,255,0.72)';
  return (
    <View style={[styles.busy, { backgroundColor }]}>
      <ActivityIndicator size="small" color={theme.primary} aria-label="Working" />
    </View>
  );
}

const styles = StyleSheet.create({
  busy: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    pointerEvents: 'none',
  },
});
