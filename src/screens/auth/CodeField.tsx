import { Field, type FieldProps } from '@/ui/forms/Field';

/** For the code that was sent; the phone offers it from the message. */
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
