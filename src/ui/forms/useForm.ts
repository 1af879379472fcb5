import { useRef, useState } from 'react';
import { Keyboard, Platform, type TextInput } from 'react-native';

import type { FieldProps } from './Field';
import { useActionPress } from '../buttons/useActionPress';

/** Why a form was not taken, and the fields that have to change. */
export interface Refusal<Name extends string = string> {
  text: string;
  fields?: readonly Name[];
}

/**
 * What is written into the fields of a form, and its sending. The return key goes from field to
 * field and sends from the last; `send` answers a refusal, or nothing when all went well.
 *
 * `const form = useForm({ email: '', password: '' }, signIn);`
 * `<Field {...form.field('email')} icon="mail-outline" />`
 */
export function useForm<Values extends Record<string, string>>(
  empty: Values,
  send: (values: Values) => Promise<Refusal<keyof Values & string> | null>,
  /** Those that are shown, in their order on the page. */
  shown: readonly (keyof Values & string)[] = Object.keys(empty),
) {
  type Name = keyof Values & string;
  const [values, setValues] = useState(empty);
  const [refusal, refuse] = useState<Refusal<Name> | null>(null);
  const inputs = useRef(new Map<Name, TextInput | null>());

  const { press: submit, busy } = useActionPress(async () => {
    refuse(null);
    // What the page says next would stand behind the keyboard. A browser's cursor stays.
    if (Platform.OS !== 'web') Keyboard.dismiss();
    refuse(await send(values));
  });

  const write = (name: Name, text: string) => {
    setValues((written) => ({ ...written, [name]: text }));
    refuse((last) => last && { ...last, fields: last.fields?.filter((field) => field !== name) });
  };

  const field = (name: Name) => {
    const next = shown[shown.indexOf(name) + 1];
    return {
      ref: (input) => void inputs.current.set(name, input),
      value: values[name],
      onChangeText: (text) => write(name, text),
      error: refusal?.fields?.includes(name) ?? false,
      returnKeyType: next ? 'next' : 'go',
      submitBehavior: 'submit',
      blurOnSubmit: false,
      onSubmitEditing: () => (next ? inputs.current.get(next)?.focus() : void submit()),
    } satisfies FieldProps;
  };

  return { values, write, field, submit, busy, refusal, refuse };
}
