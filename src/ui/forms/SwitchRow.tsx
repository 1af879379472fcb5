/*
 * Draws an on/off switch in two forms, a full row with text and the bare control, which share the
 * picture made by `Toggle`. Neither form stores the state: a press calls `onChange` with the
 * opposite of `value`, and the picture changes when the parent passes the new one. `Toggle`
 * handles no presses; it changes its colours at once and slides the knob over time.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { between, useAnimatedValue, NATIVE_DRIVER } from '../motion/useLoop';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface SwitchRowProps {
  label: string;
  /** A one-sentence description. */
  sub?: string;
  value: boolean;
  /** If it returns a promise, the row is busy until it settles. */
  onChange: (value: boolean) => unknown;
  disabled?: boolean;
}

/** A labelled switch; the whole row is pressable. */
export function SwitchRow({ label, sub, value, onChange, disabled }: SwitchRowProps) {
  // The press handler returns the result of `onChange`, which is how a promise reaches the
  // `Touchable` to make the row busy. Braces without a `return` would lose it.
  return (
    <Touchable
      accessibilityRole="switch"
      accessibilityLabel={label}
      accessibilityHint={sub}
      accessibilityState={{ checked: value }}
      disabled={disabled}
      activeOpacity={0.85}
      onPress={() => onChange(!value)}
      style={[styles.row, disabled && styles.disabled]}
    >
      <View style={styles.content}>
        <Text variant="body" weight="600">
          {label}
        </Text>
        {sub ? (
          <Text variant="caption" tone="sub" style={styles.sub}>
            {sub}
          </Text>
        ) : null}
      </View>
      <Toggle on={value} />
    </Touchable>
  );
}

type SwitchProps = Pick<SwitchRowProps, 'label' | 'value' | 'onChange' | 'disabled'>;

/** The switch alone, for a row with a layout of its own. `label` is for screen readers. */
export function Switch({ label, value, onChange, disabled }: SwitchProps) {
  return (
    <Touchable
      noPressLoading
      accessibilityRole="switch"
      accessibilityLabel={label}
      accessibilityState={{ checked: value }}
      disabled={disabled}
      onPress={() => onChange(!value)}
      style={[styles.alone, disabled && styles.disabled]}
    >
      <Toggle on={value} />
    </Touchable>
  );
}

function Toggle({ on }: { on: boolean }) {
  const { primary, onPrimary, faint, card, reducedEffects } = useTheme();
  // Starts at the end that matches the first value, so a switch that mounts as on doesn't slide
  // there.
  const progress = useAnimatedValue(on ? 1 : 0);
  useEffect(() => {
    // A duration of 0 puts the knob at its end without visible movement, so reduced effects need
    // no separate branch.
    const animation = Animated.timing(progress, {
      toValue: on ? 1 : 0,
      duration: reducedEffects ? 0 : 160,
      useNativeDriver: NATIVE_DRIVER,
    });
    animation.start();
    // Stops the running slide before the next one starts, and on unmount. Switched off halfway, at
    // 0.5, the knob returns from there to 0.
    return () => animation.stop();
  }, [on, progress, reducedEffects]);
  return (
    // Not our `View`: the switch stays round whatever the user's corner shape.
    <Animated.View style={[styles.track, { backgroundColor: on ? primary : faint }]}>
      <Animated.View
        style={[
          styles.knob,
          { backgroundColor: on ? onPrimary : card },
          { transform: [{ translateX: between(progress, 0, 20) }] },
        ]}
      />
    </Animated.View>
  );
}

/**
 * The knob's travel of 20 in `Toggle` follows from these sizes: a track of 48, less 4 of padding
 * on both sides, less the knob's 20. Change them together.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 10,
  },
  disabled: { opacity: 0.5 },
  alone: { paddingVertical: 10 },
  content: { flex: 1, minWidth: 0 },
  sub: { marginTop: 1 },
  track: { width: 48, height: 28, padding: 4, borderRadius: 14 },
  knob: { width: 20, height: 20, borderRadius: 10 },
});
