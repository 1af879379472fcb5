import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';

import { Icon } from '../Icon';
import { Sheet } from '../overlays/Sheet';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

export interface Option<Key extends string> {
  key: Key;
  label: string;
  sub?: string;
}

interface SelectSheetProps<Key extends string> {
  visible: boolean;
  title: string;
  options: readonly Option<Key>[];
  /** The chosen one, if any. */
  value?: Key | null;
  /** The sheet closes by itself after a choice. */
  onChange: (key: Key) => void;
  onClose: () => void;
}

/** One of several, chosen from a sheet, such as the order of a list. */
export function SelectSheet<Key extends string>({
  visible,
  title,
  options,
  value,
  onChange,
  onClose,
}: SelectSheetProps<Key>) {
  const choose = (key: Key) => {
    onChange(key);
    onClose();
  };
  return (
    <Sheet visible={visible} title={title} onClose={onClose}>
      <View accessibilityRole="radiogroup" accessibilityLabel={title}>
        {options.map((option) => (
          <RadioRow
            key={option.key}
            label={option.label}
            sub={option.sub}
            chosen={option.key === value}
            onPress={() => choose(option.key)}
          />
        ))}
      </View>
    </Sheet>
  );
}

interface RadioRowProps {
  label: string;
  sub?: string;
  chosen: boolean;
  onPress: () => unknown;
}

export function RadioRow({ label, sub, chosen, onPress }: RadioRowProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityRole="radio"
      accessibilityState={{ checked: chosen }}
      onPress={onPress}
      style={styles.row}
    >
      <Icon
        name={chosen ? 'radio-button-on' : 'radio-button-off'}
        size={22}
        color={chosen ? theme.primary : theme.faint}
      />
      <View style={styles.texts}>
        <Text style={[styles.label, chosen && styles.chosen]}>{label}</Text>
        {sub ? <Text style={styles.sub}>{sub}</Text> : null}
      </View>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 14,
      minHeight: 52,
      paddingVertical: 8,
    },
    texts: { flex: 1, minWidth: 0 },
    label: { color: t.ink, fontSize: 15, lineHeight: 21 },
    chosen: { fontWeight: '700' },
    sub: { color: t.sub, fontSize: 12.5, lineHeight: 18 },
  });
