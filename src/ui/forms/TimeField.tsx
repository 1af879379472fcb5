import { typedTime } from '@/lib/dates';

import { Field, type FieldProps } from './Field';
import { useTyped } from './useTyped';

/** A time to type: "9.30" or "9:30 am" becomes "09:30". Other text is marked as an error. */
export function TimeField({ error, ...field }: FieldProps) {
  const { input, isTyping } = useTyped(typedTime, field);
  const invalid = !isTyping && !!field.value && !/^\d\d:\d\d$/.test(field.value);
  return <Field placeholder="HH:MM" {...input} error={error || invalid} />;
}
