import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { Icon, type IconName } from '../Icon';
import { between, useAnimated, NATIVE_DRIVER } from '../motion/useLoop';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface SwitchRowProps {
  label: string;
  /** What it does, in a sentence. */
  sub?: string;
  icon?: IconName;
  value: boolean;
  /** May answer a promise: the row is busy until the change is kept. */
  onChange: (value: boolean) => unknown;
  disabled?: boolean;
  last?: boolean;
}

/** Something to switch on and off; the whole row can be pressed. */
export function SwitchRow({
  label,
  sub,
  icon,
  value,
  onChange,
  disabled,
  last = true,
}: SwitchRowProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityRole="switch"
      accessibilityLabel={label}
      accessibilityHint={sub}
      accessibilityState={{ checked: value }}
      disabled={disabled}
      activeOpacity={0.85}
      onPress={() => onChange(!value)}
      style={[styles.row, !last && styles.line, disabled && styles.disabled]}
    >
      {icon ? <Icon name={icon} size={20} color={theme.primary} /> : null}
      <View style={styles.texts}>
        <Text style={styles.label}>{label}</Text>
        {sub ? <Text style={styles.sub}>{sub}</Text> : null}
      </View>
      <Toggle on={value} />
    </Touchable>
  );
}

function Toggle({ on }: { on: boolean }) {
  const { primary, onPrimary, faint, card, reducedEffects } = useTheme();
  const styles = useStyles(makeStyles);
  const place = useAnimated(on ? 1 : 0);
  useEffect(() => {
    const move = Animated.timing(place, {
      toValue: on ? 1 : 0,
      duration: reducedEffects ? 0 : 160,
      useNativeDriver: NATIVE_DRIVER,
    });
    move.start();
    return () => move.stop();
  }, [on, place, reducedEffects]);
  return (
    // No `View`: a switch looks like one whatever corners the person likes.
    <Animated.View style={[styles.track, { backgroundColor: on ? primary : faint }]}>
      <Animated.View
        style={[
          styles.knob,
          { backgroundColor: on ? onPrimary : card },
          { transform: [{ translateX: between(place, 0, 20) }] },
        ]}
      />
    </Animated.View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      minHeight: 56,
      paddingVertical: 10,
    },
    line: { borderBottomWidth: t.borderWidth, borderBottomColor: t.line },
    disabled: { opacity: 0.5 },
    texts: { flex: 1, minWidth: 0 },
    label: { color: t.ink, fontSize: 14.5, lineHeight: 20, fontWeight: '600' },
    sub: { color: t.sub, fontSize: 12.5, lineHeight: 18, marginTop: 1 },
    track: { width: 48, height: 28, padding: 4, borderRadius: 14 },
    knob: { width: 20, height: 20, borderRadius: 10 },
  });
