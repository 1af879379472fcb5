import { useState } from 'react';

import type { TextInputProps } from '../TextInput';

/**
 * Props of an input whose value people write in many ways. With each key the form gets what `read`
 * makes of the text, since "Save" can be tapped without leaving the input; the input shows it once it
 * is left.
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
