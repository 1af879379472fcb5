/*
 * Draws pill-shaped buttons that show whether they are selected, singly or as a wrapping group.
 * Neither component keeps the selection: `Chips` works it out from `value` on each render and
 * hands the next one to `onChange`, so nothing changes on screen until the caller passes it back.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';

import { Icon, type IconName } from '../Icon';
import { HStack } from '../layout/HStack';
import { Text } from '../Text';
import { Touchable } from '../Touchable';

interface ChipProps {
  label: string;
  active?: boolean;
  onPress?: () => unknown;
  /** Shown in brackets after the label. */
  count?: number | null;
  /** Shown after the label as it is. */
  number?: number | null;
  icon?: IconName;
  disabled?: boolean;
  accessibilityLabel?: string;
  /** False when the label is something a person wrote. */
  translate?: boolean;
  /** Shown after the label, such as a badge. */
  children?: ReactNode;
  theme?: AppTheme;
}

/**
 * `rest` holds only `disabled` and `accessibilityLabel`. `count` and `number` are tested by type
 * rather than truthiness, so 0 is still shown while null and undefined are not.
 */
export function Chip({
  label,
  active = false,
  onPress,
  count,
  number,
  icon,
  theme,
  translate,
  children,
  ...rest
}: ChipProps) {
  // Called even when `theme` is given, because a hook can't be called conditionally.
  const appTheme = useTheme();
  const t = theme ?? appTheme;
  const styles = stylesFor(t, makeStyles);
  return (
    <Touchable
      {...rest}
      accessibilityRole="button"
      accessibilityState={{ selected: active }}
      activeOpacity={0.8}
      hitSlop={2}
      onPress={onPress}
      style={[styles.chip, active && styles.active, rest.disabled && styles.disabled]}
    >
      {icon ? (
        <Icon name={icon} size={16} color={active ? t.onPrimary : t.primary} style={styles.icon} />
      ) : null}
      <Text
        variant="label"
        weight="700"
        translate={translate}
        style={[styles.label, active && styles.activeLabel]}
      >
        {label}
      </Text>
      {typeof count === 'number' ? (
        <Text
          variant="small"
          translate={false}
          style={[styles.count, active && styles.activeLabel]}
        >
          {` (${groupNumber(count)})`}
        </Text>
      ) : null}
      {typeof number === 'number' ? (
        <Text
          variant="label"
          translate={false}
          style={[styles.count, active && styles.activeLabel]}
        >
          {`  ${groupNumber(number)}`}
        </Text>
      ) : null}
      {children}
    </Touchable>
  );
}

/**
 * The key is both React's key and the value reported on a press, so it must be unique in its list:
 * two chips with the same key would be selected together.
 */
export type ChipItem<Key extends string = string> = readonly [
  key: Key,
  label: string,
  count?: number | null,
];

/**
 * `multi` ties the shapes of `value` and `onChange` together: one key with a callback for one key,
 * or an array with a callback for an array.
 */
type ChipsProps<Key extends string> = {
  items: readonly ChipItem<Key>[];
  theme?: AppTheme;
  /** False when the labels are names. */
  translate?: boolean;
} & (
  | { multi?: false; value: Key; onChange: (value: Key) => void }
  | { multi: true; value: readonly Key[]; onChange: (value: Key[]) => void }
);

/** Single or multiple selection. In single mode the selected chip can't be deselected. */
export function Chips<Key extends string>(props: ChipsProps<Key>) {
  const { items, theme, translate } = props;
  const isSelected = (key: Key) => (props.multi ? props.value.includes(key) : props.value === key);
  // Single mode reports the pressed key even if it is already selected. Multiple mode builds a new
  // array and leaves the caller's unchanged: from ["a", "b"], pressing "a" gives ["b"] and
  // pressing "c" gives ["a", "b", "c"]. An added key goes last, whatever its place in `items`.
  const select = (key: Key) => {
    if (!props.multi) return props.onChange(key);
    const others = props.value.filter((selected) => selected !== key);
    props.onChange(isSelected(key) ? others : [...others, key]);
  };
  return (
    <HStack wrap gap={8} align="stretch">
      {items.map(([key, label, count]) => (
        <Chip
          key={key}
          label={label}
          count={count}
          theme={theme}
          translate={translate}
          active={isSelected(key)}
          onPress={() => select(key)}
        />
      ))}
    </HStack>
  );
}

/**
 * The `hitSlop` of 2 on each side brings the minimum height of 44 to a touch height of 48.
 * `maxWidth` and the label's `flexShrink` keep a long label inside its container. `activeLabel`
 * must stay last in the style arrays above to override the colours of `label` and `count`.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      minWidth: 48,
      maxWidth: '100%',
      minHeight: 44,
      paddingHorizontal: 15,
      paddingVertical: 8,
      borderWidth: 1.2,
      borderRadius: 22,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    active: { borderColor: t.primary, backgroundColor: t.primary },
    disabled: { opacity: 0.55 },
    icon: { marginRight: 6 },
    label: { flexShrink: 1, color: t.ink },
    count: { color: t.sub },
    activeLabel: { color: t.onPrimary },
  });
