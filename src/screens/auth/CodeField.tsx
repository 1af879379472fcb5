import { Field, type FieldProps } from '@/ui/forms/Field';

/** A one-time code field that the phone can autofill from the SMS, and that takes "424 242". */
export const CodeField = ({ maxLength, onChangeText, ...props }: FieldProps) => (
  <Field
    autoFocus
    icon="keypad-outline"
    placeholder="6-digit code"
    keyboardType="number-pad"
    autoComplete="one-time-code"
    {...props}
    // A `maxLength` would cut the text before its blank is dropped.
    onChangeText={(text) => onChangeText?.(text.replace(/\s/g, '').slice(0, maxLength))}
  />
);
