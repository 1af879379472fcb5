import { useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';

import { parseDay, typedDate } from '@/lib/dates';
import { useTheme } from '@/theme/current';

import { Calendar } from './Calendar';
import { Field, type FieldProps } from './Field';
import { isInRange, replaceDay, type DayRange } from './monthGrid';
import { useTyped } from './useTyped';
import { IconButton } from '../buttons/IconButton';
import { Sheet } from '../overlays/Sheet';

interface DateFieldProps extends Omit<FieldProps, 'right' | 'theme'>, DayRange {
  /** The field's accessibility label and the calendar's title, such as "From date". */
  label: string;
  /** "YYYY-MM-DD", or the typed text if it isn't a date: check it with `parseDay`. */
  value: string;
  onChangeText: (text: string) => void;
  /** Passes typed text on unchanged, rather than as a date. */
  asTyped?: boolean;
}

const unchanged = (text: string) => text;

/**
 * A date to type, or to pick from a calendar: `<DateField label="Needed by" {...form.field('date')} />`.
 * "5/12/2026" becomes "2026-12-05". Text that isn't a date, or is outside `min` and `max`, is marked
 * as an error but still passed on.
 */
export function DateField({
  label,
  value,
  onChangeText,
  min,
  max,
  error,
  asTyped,
  ...field
}: DateFieldProps) {
  const { primary } = useTheme();
  const [open, setOpen] = useState(false);
  // A limit may be another field's half-typed text.
  const range = { min: dayOrNone(min), max: dayOrNone(max) };
  const day = /^\d{4}-\d\d-\d\d/.exec(value.trim())?.[0] ?? '';
  const { input, isTyping } = useTyped(asTyped ? unchanged : typedDate, {
    ...field,
    value,
    onChangeText,
  });
  const invalid = day ? !(parseDay(day) && isInRange(day, range)) : !isTyping && !!value.trim();

  const openCalendar = () => {
    Keyboard.dismiss();
    setOpen(true);
  };
  const commit = (text: string) => {
    onChangeText(text);
    setOpen(false);
  };

  return (
    <>
      <Field
        placeholder="YYYY-MM-DD"
        accessibilityLabel={label}
        {...input}
        error={error || invalid}
        right={
          <IconButton
            icon="calendar-outline"
            label={`Open calendar: ${label}`}
            iconSize={20}
            color={primary}
            disabled={field.editable === false}
            onPress={openCalendar}
            style={styles.button}
          />
        }
      />
      <Sheet visible={open} title={label} onClose={() => setOpen(false)} style={styles.sheet}>
        <Calendar {...range} value={day} onSelect={(picked) => commit(replaceDay(value, picked))} />
      </Sheet>
    </>
  );
}

const dayOrNone = (text = '') => (parseDay(text) ? text : undefined);

const styles = StyleSheet.create({
  button: { marginVertical: -8, marginRight: -12 },
  // Leaves seven columns of 48 on a screen 360 wide.
  sheet: { paddingHorizontal: 12 },
});
