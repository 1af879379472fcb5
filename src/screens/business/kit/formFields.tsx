/** The labelled inputs of the business forms. */
import { Children, type ReactNode } from 'react';
import { StyleSheet, type KeyboardTypeOptions } from 'react-native';

import { useTextScale } from '@/ui/displayPrefs';
import { Chip } from '@/ui/forms/Chip';
import { ChipRow } from '@/ui/forms/ChipRow';
import { DateField } from '@/ui/forms/DateField';
import { Field as Input } from '@/ui/forms/Field';
import { Labelled } from '@/ui/forms/Labelled';
import { HStack } from '@/ui/layout/HStack';
import { View } from '@/ui/View';

interface ValueProps {
  label: string;
  value?: string;
  onChange: (text: string) => void;
}

interface FieldProps extends ValueProps {
  placeholder?: string;
  multiline?: boolean;
  keyboard?: KeyboardTypeOptions;
}

export function Field({ label, value = '', onChange, keyboard, ...input }: FieldProps) {
  return (
    <Labelled label={label}>
      <Input
        {...input}
        accessibilityLabel={label}
        value={value}
        onChangeText={onChange}
        keyboardType={keyboard}
        autoCapitalize={input.multiline ? 'sentences' : 'none'}
        autoCorrect={!!input.multiline}
        style={input.multiline && styles.multiline}
      />
    </Labelled>
  );
}

/** A date to type or to pick. Typed text is passed on unchanged, even if it isn't a date. */
export function DayField({ label, value = '', onChange }: ValueProps) {
  return (
    <Labelled label={label}>
      <DateField asTyped label={label} value={value} onChangeText={onChange} />
    </Labelled>
  );
}

interface ChoiceProps extends ValueProps {
  options: readonly (readonly [value: string, label: string])[];
}

/** A single choice; pressing the chosen chip clears it. */
export function Choice({ label, value, onChange, options }: ChoiceProps) {
  return (
    <Labelled label={label}>
      <ChipRow>
        {options.map(([option, text]) => (
          <Chip
            key={option}
            label={text}
            active={option === value}
            onPress={() => onChange(option === value ? '' : option)}
          />
        ))}
      </ChipRow>
    </Labelled>
  );
}

/** Fields that share one line equally. */
export function FieldPair({ children }: { children: ReactNode }) {
  // With large text, half the width is too narrow for a date, so the fields wrap.
  const minWidth = 120 * useTextScale();
  return (
    <HStack wrap gap={8} align="flex-end">
      {Children.map(children, (child) => (
        <View style={[styles.half, { minWidth }]}>{child}</View>
      ))}
    </HStack>
  );
}

const styles = StyleSheet.create({
  multiline: { height: 84, paddingVertical: 12 },
  half: { flex: 1 },
});
