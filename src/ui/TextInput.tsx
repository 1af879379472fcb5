import { TextInput as NativeTextInput, type TextInputProps as NativeProps } from 'react-native';

import { translatePhrase } from '@/i18n/phrases';

import { useLook } from './look';

export interface TextInputProps extends NativeProps {
  ref?: React.Ref<NativeTextInput>;
}

/** A field to write in; its placeholder is translated, what people write never is. */
export function TextInput({ placeholder, ...props }: TextInputProps) {
  const look = useLook();
  return (
    <NativeTextInput
      {...props}
      placeholder={placeholder && !look.plain ? translatePhrase(placeholder) : placeholder}
    />
  );
}
