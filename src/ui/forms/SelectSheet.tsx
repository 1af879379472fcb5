/*
 * Lists options in a sheet as a radio group, where a single press both chooses and closes. The
 * caller owns the state: `visible` and `value` come in as props, and a row is marked when its key
 * equals `value`. `RadioRow` draws one such row and is exported, so it can also be used outside
 * the sheet, with a second line of text if needed.
 */
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';

import { Icon } from '../Icon';
import { Sheet } from '../overlays/Sheet';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface Option<Key extends string> {
  key: Key;
  label: string;
}

interface SelectSheetProps<Key extends string> {
  visible: boolean;
  title: string;
  options: readonly Option<Key>[];
  /**
   * Null or undefined equals no option's key, so the sheet opens with no row marked.
   */
  value?: Key | null;
  /** `onClose` is called right after it. */
  onChange: (key: Key) => void;
  onClose: () => void;
}

/** A bottom sheet for picking one option, such as a sort order. */
export function SelectSheet<Key extends string>({
  visible,
  title,
  options,
  value,
  onChange,
  onClose,
}: SelectSheetProps<Key>) {
  // Also runs for the option that is already selected, so pressing it closes the sheet too. If
  // `onChange` throws, `onClose` isn't reached.
  const select = (key: Key) => {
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
            selected={option.key === value}
            onPress={() => select(option.key)}
          />
        ))}
      </View>
    </Sheet>
  );
}

interface RadioRowProps {
  label: string;
  /** False for a label that is a code or a name. */
  translate?: boolean;
  sub?: string;
  selected: boolean;
  onPress: () => unknown;
}

/**
 * Holds no state of its own: the icon, the weight and the `checked` state all follow `selected`. A
 * missing or empty `sub` leaves out the second line.
 */
export function RadioRow({ label, translate, sub, selected, onPress }: RadioRowProps) {
  const theme = useTheme();
  return (
    <Touchable
      accessibilityRole="radio"
      accessibilityState={{ checked: selected }}
      onPress={onPress}
      style={styles.row}
    >
      <Icon
        name={selected ? 'radio-button-on' : 'radio-button-off'}
        size={22}
        color={selected ? theme.primary : theme.faint}
      />
      <View style={styles.content}>
        <Text
          tone="ink"
          translate={translate}
          weight={selected ? '700' : undefined}
          style={styles.label}
        >
          {label}
        </Text>
        {sub ? (
          <Text variant="caption" tone="sub">
            {sub}
          </Text>
        ) : null}
      </View>
    </Touchable>
  );
}

/**
 * `flex: 1` with `minWidth: 0` lets a long label wrap beside the icon instead of widening the row,
 * which can grow beyond its minimum height.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 52,
    paddingVertical: 8,
  },
  content: { flex: 1, minWidth: 0 },
  label: { fontSize: 15, lineHeight: 21 },
});
