import { useRef, useState } from 'react';
import { Keyboard, Platform, type TextInput } from 'react-native';

import type { FieldProps } from './Field';
import { useActionPress } from '../buttons/useActionPress';

/** A validation or server error, and the fields to highlight. */
export interface FormError<Name extends string = string> {
  text: string;
  fields?: readonly Name[];
}

/**
 * Form state and submission. The return key moves to the next field and submits from the last.
 * `onSubmit` resolves to an error, or null on success.
 *
 * `const form = useForm({ email: '', password: '' }, signIn);`
 * `<Field {...form.field('email')} icon="mail-outline" />`
 */
export function useForm<Values extends Record<string, string>>(
  initialValues: Values,
  onSubmit: (values: Values) => Promise<FormError<keyof Values & string> | null>,
  /** The visible fields, in screen order. */
  fieldOrder: readonly (keyof Values & string)[] = Object.keys(initialValues),
) {
  type Name = keyof Values & string;
  const [values, setValues] = useState(initialValues);
  const [error, setError] = useState<FormError<Name> | null>(null);
  const inputs = useRef(new Map<Name, TextInput | null>());

  const { press: submit, busy } = useActionPress(async () => {
    setError(null);
    // The keyboard would cover the result. On the web, keep the focus where it is.
    if (Platform.OS !== 'web') Keyboard.dismiss();
    setError(await onSubmit(values));
  });

  const setValue = (name: Name, text: string) => {
    setValues((previous) => ({ ...previous, [name]: text }));
    setError(
      (previous) =>
        previous && { ...previous, fields: previous.fields?.filter((field) => field !== name) },
    );
  };

  const field = (name: Name) => {
    const next = fieldOrder[fieldOrder.indexOf(name) + 1];
    return {
      ref: (input) => void inputs.current.set(name, input),
      value: values[name],
      onChangeText: (text) => setValue(name, text),
      error: error?.fields?.includes(name) ?? false,
      returnKeyType: next ? 'next' : 'go',
      submitBehavior: 'submit',
      blurOnSubmit: false,
      onSubmitEditing: () => (next ? inputs.current.get(next)?.focus() : void submit()),
    } satisfies FieldProps;
  };

  return { values, setValue, field, submit, busy, error, setError };
}
