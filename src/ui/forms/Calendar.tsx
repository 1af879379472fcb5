/*
 * Shows one month as a grid of days and reports the pressed day as text. The month on view is the
 * calendar's own state, but the selected day belongs to the caller: a press only calls `onSelect`,
 * and the highlight moves once a new `value` comes back. Days are matched by the text that `toDay`
 * gives, not as `Date` objects.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { formatDate, parseDay, toDay } from '@/lib/dates';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';

import { addMonths, clampMonth, isInRange, monthGrid, type DayRange } from './monthGrid';
import { MIN_TOUCH_SIZE } from '../a11y/touchTarget';
import { IconButton } from '../buttons/IconButton';
import type { IconName } from '../Icon';
import { HStack } from '../layout/HStack';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

/**
 * The order must match the columns of `monthGrid`, as names and dates are paired only by position.
 */
const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];

interface CalendarProps extends DayRange {
  /** The selected day, "YYYY-MM-DD"; with any other text the calendar opens at today. */
  value: string;
  onSelect: (day: string) => void;
}

/** A month of days to pick from. It needs a width of 336 for full-size touch targets. */
export function Calendar({ value, onSelect, ...range }: CalendarProps) {
  const styles = useStyles(makeStyles);
  // Fixed at mount, so that the opening month and the "today" mark keep to the same date through
  // later renders.
  const [today] = useState(() => new Date());
  // The initial value is worked out only at mount: a later change of `value` moves the highlight
  // but not the month on view.
  const [month, setMonth] = useState(() => clampMonth(parseDay(value) ?? today, range));

  // The target is worked out during render, so the same date decides whether the button is enabled
  // and where it leads. A yearly step that overshoots a limit still goes as far as `clampMonth`
  // lets it.
  const stepButton = (months: number, icon: IconName, label: string) => {
    const target = clampMonth(addMonths(month, months), range);
    // When clamping brings the target back to the month on view, the step would lead nowhere.
    const disabled = toDay(target) === toDay(month);
    return (
      <IconButton
        icon={icon}
        label={label}
        iconSize={20}
        disabled={disabled}
        onPress={() => setMonth(target)}
      />
    );
  };

  return (
    <View>
      <HStack>
        {stepButton(-12, 'play-back-outline', 'Previous year')}
        {stepButton(-1, 'chevron-back', 'Previous month')}
        <View aria-live="polite" style={styles.month}>
          <Text variant="subheading" translate={false} style={styles.monthName}>
            {formatDate(month, 'MMM yyyy')}
          </Text>
        </View>
        {stepButton(1, 'chevron-forward', 'Next month')}
        {stepButton(12, 'play-forward-outline', 'Next year')}
      </HStack>
      <HStack aria-hidden style={styles.weekdays}>
        {WEEKDAYS.map((name) => (
          <Text key={name} variant="caption" tone="sub" translate={false} style={styles.column}>
            {name}
          </Text>
        ))}
      </HStack>
      {monthGrid(month).map((week, row) => (
        <HStack key={row}>
          {week.map((date, column) => {
            // An empty cell keeps its share of the row, so that the dates after it stay under
            // their weekday.
            if (!date) return <View key={column} style={styles.cell} />;
            // `value` must equal this text exactly for the day to be highlighted: with
            // "2026-12-05T10:00" no day is selected.
            const day = toDay(date);
            return (
              <Day
                key={column}
                date={date}
                selected={day === value}
                isToday={day === toDay(today)}
                disabled={!isInRange(day, range)}
                onPress={() => onSelect(day)}
              />
            );
          })}
        </HStack>
      ))}
    </View>
  );
}

interface DayProps {
  date: Date;
  selected: boolean;
  isToday: boolean;
  disabled: boolean;
  onPress: () => void;
}

/**
 * The whole cell takes the press, not only the disc. A day that is both today and selected looks
 * like any other selected day, so the ", today" in its label is what tells them apart.
 */
function Day({ date, selected, isToday, disabled, onPress }: DayProps) {
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityLabel={formatDate(date, 'EEE d MMMM yyyy') + (isToday ? ', today' : '')}
      accessibilityState={{ selected }}
      disabled={disabled}
      onPress={onPress}
      style={styles.cell}
    >
      <View
        style={[
          styles.disc,
          isToday && styles.today,
          selected && styles.selected,
          disabled && styles.disabled,
        ]}
      >
        <Text
          variant="body"
          tone={selected ? 'onPrimary' : 'ink'}
          weight={selected || isToday ? '700' : undefined}
          translate={false}
        >
          {date.getDate()}
        </Text>
      </View>
    </Touchable>
  );
}

/**
 * `column` and `cell` both take an equal share of the width, which lines up the weekday names with
 * the dates.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    month: { flex: 1 },
    monthName: { textAlign: 'center' },
    column: { flex: 1, textAlign: 'center' },
    weekdays: { paddingVertical: t.spacing.sm },
    cell: { flex: 1, minHeight: MIN_TOUCH_SIZE, alignItems: 'center', justifyContent: 'center' },
    disc: {
      width: 42,
      height: 42,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 21,
      borderWidth: 1.3,
      borderColor: 'transparent',
    },
    today: { borderColor: t.primary },
    selected: { borderColor: t.primary, backgroundColor: t.primary },
    disabled: { opacity: 0.35 },
  });
