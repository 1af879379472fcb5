import { useState } from 'react';

import type { TextInputProps } from '../TextInput';

/**
 * Props for an input that accepts several formats. The form gets the parsed text after each key,
 * because "Save" can be tapped while the input has the focus; the input itself shows it on blur.
 */
export function useTyped<Props extends TextInputProps>(
  read: (text: string) => string,
  { value = '', onChangeText, onBlur, ...props }: Props,
) {
  const [typed, setTyped] = useState<string | null>(null);
  const isTyping = typed !== null && read(typed) === value;
  const input = {
    ...props,
    value: isTyping ? typed : value,
    onChangeText: (text) => {
      setTyped(text);
      onChangeText?.(read(text));
    },
    onBlur: (event) => {
      setTyped(null);
      onBlur?.(event);
    },
  } satisfies TextInputProps;
  return { input, isTyping };
}
