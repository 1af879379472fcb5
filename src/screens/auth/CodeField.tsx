import { Field, type FieldProps } from '@/ui/forms/Field';

/** A one-time code field. The phone can autofill it from the SMS; spaces are removed. */
export const CodeField = ({ maxLength, onChangeText, ...props }: FieldProps) => (
  <Field
    autoFocus
    icon="keypad-outline"
    placeholder="6-digit code"
    keyboardType="number-pad"
    autoComplete="one-time-code"
    {...props}
    // The input's own `maxLength` would cut the text before its spaces are removed.
    onChangeText={(text) => onChangeText?.(text.replace(/\s/g, '').slice(0, maxLength))}
  />
);
