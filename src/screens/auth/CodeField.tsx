import { Field, type FieldProps } from '@/ui/forms/Field';

/** A one-time code field that the phone can autofill from the SMS. */
export const CodeField = (props: FieldProps) => (
  <Field
    autoFocus
    icon="keypad-outline"
    placeholder="6-digit code"
    keyboardType="number-pad"
    autoComplete="one-time-code"
    {...props}
  />
);
