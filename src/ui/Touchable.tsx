import { useEffect, useRef, useState } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  TouchableOpacity,
  type GestureResponderEvent,
  type TouchableOpacityProps,
} from 'react-native';

import { useTheme } from '@/theme/current';

import { View } from './View';

export interface TouchableProps extends Omit<TouchableOpacityProps, 'onPress'> {
  /** While a promise that it returns is open, the touchable is busy and takes no further press. */
  onPress?: (event: GestureResponderEvent) => unknown;
  /** Every tap counts, also while an earlier one still runs. */
  noPressLoading?: boolean;
  ref?: React.Ref<React.ComponentRef<typeof TouchableOpacity>>;
}

const isPromise = (value: unknown): value is Promise<unknown> =>
  typeof (value as Promise<unknown> | undefined)?.then === 'function';

/** Anything that can be pressed. */
export function Touchable({
  onPress,
  noPressLoading,
  disabled,
  children,
  ...rest
}: TouchableProps) {
  const [busy, setBusy] = useState(false);
  const running = useRef(false);
  const mounted = useRef(true);
  useEffect(() => {
    mounted.current = true;
    return () => void (mounted.current = false);
  }, []);

  const press = (event: GestureResponderEvent) => {
    if (!onPress || disabled || running.current) return;
    running.current = true;
    let answer: unknown;
    try {
      answer = onPress(event);
    } finally {
      running.current = false;
    }
    if (!isPromise(answer)) return;
    running.current = true;
    setBusy(true);
    const end = () => {
      running.current = false;
      if (mounted.current) setBusy(false);
    };
    answer.then(end, end);
  };

  const off = !!disabled || busy;
  return (
    <TouchableOpacity
      accessibilityRole={onPress ? 'button' : undefined}
      activeOpacity={0.7}
      {...rest}
      aria-disabled={off || undefined}
      aria-busy={busy || rest['aria-busy'] || undefined}
      disabled={off}
      onPress={noPressLoading || !onPress ? onPress : press}
    >
      {children}
      {busy && <Working />}
    </TouchableOpacity>
  );
}

function Working() {
  const theme = useTheme();
  const backgroundColor = theme.dark ? 'rgba(0,0,0,0.55)' : 'rgba(255,255,255,0.72)';
  return (
    <View style={[styles.busy, { backgroundColor }]} pointerEvents="none">
      <ActivityIndicator size="small" color={theme.primary} accessibilityLabel="Working" />
    </View>
  );
}

const styles = StyleSheet.create({
  busy: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
});
