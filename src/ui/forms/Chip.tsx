import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';

import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface ChipProps {
  label: string;
  active?: boolean;
  onPress?: () => unknown;
  /** How many there are behind it, in brackets. */
  count?: number | null;
  theme?: AppTheme;
}

/** One choice among several, in a row or a group. */
export function Chip({ label, active = false, onPress, count, theme }: ChipProps) {
  const current = useTheme();
  const styles = stylesFor(theme ?? current, makeStyles);
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityState={{ selected: active }}
      activeOpacity={0.8}
      hitSlop={2}
      onPress={onPress}
      style={[styles.chip, active && styles.active]}
    >
      <Text style={[styles.label, active && styles.activeLabel]}>{label}</Text>
      {typeof count === 'number' ? (
        <Text translate={false} style={[styles.count, active && styles.activeLabel]}>
          {` (${groupNumber(count)})`}
        </Text>
      ) : null}
    </Touchable>
  );
}

export type ChipItem<Key extends string = string> = readonly [
  key: Key,
  label: string,
  count?: number | null,
];

type ChipsProps<Key extends string> = { items: readonly ChipItem<Key>[]; theme?: AppTheme } & (
  | { multi?: false; value: Key; onChange: (value: Key) => void }
  | { multi: true; value: readonly Key[]; onChange: (value: Key[]) => void }
);

/** A group of chips to choose one or several from. One of a single choice can't be given up. */
export function Chips<Key extends string>(props: ChipsProps<Key>) {
  const { items, theme } = props;
  const isChosen = (key: Key) => (props.multi ? props.value.includes(key) : props.value === key);
  const choose = (key: Key) => {
    if (!props.multi) return props.onChange(key);
    const others = props.value.filter((chosen) => chosen !== key);
    props.onChange(isChosen(key) ? others : [...others, key]);
  };
  return (
    <View style={group.chips}>
      {items.map(([key, label, count]) => (
        <Chip
          key={key}
          label={label}
          count={count}
          theme={theme}
          active={isChosen(key)}
          onPress={() => choose(key)}
        />
      ))}
    </View>
  );
}

const group = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      minWidth: 48,
      minHeight: 44,
      paddingHorizontal: 15,
      paddingVertical: 8,
      borderWidth: 1.2,
      borderRadius: 22,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    active: { borderColor: t.gold, backgroundColor: t.gold },
    label: { flexShrink: 1, color: t.ink, fontSize: 13, lineHeight: 18, fontWeight: '700' },
    count: { color: t.sub, fontSize: 13, lineHeight: 18 },
    activeLabel: { color: t.onPrimary },
  });
