import { StyleSheet } from 'react-native';

import { useTextScale } from '@/ui/displayPrefs';
import { DateField } from '@/ui/forms/DateField';
import { Field, type FieldProps } from '@/ui/forms/Field';
import { TimeField } from '@/ui/forms/TimeField';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

interface SheetFieldProps extends FieldProps {
  label: string;
  value: string;
  onChangeText: (text: string) => void;
  /** Adds a calendar. */
  date?: boolean;
  time?: boolean;
  /** Shares a row equally with its neighbours. */
  inRow?: boolean;
}

export function SheetField({ label, date, time, inRow, ...field }: SheetFieldProps) {
  const Input = time ? TimeField : Field;
  const wholeDate = { minWidth: 140 * useTextScale() };
  return (
    <View style={[styles.field, inRow && styles.inRow, date && wholeDate]}>
      <Text variant="caption" tone="sub" weight="600">
        {label}
      </Text>
      {date ? (
        <DateField asTyped label={label} {...field} />
      ) : (
        <Input accessibilityLabel={label} {...field} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: 4 },
  inRow: { flex: 1, minWidth: 0 },
});
