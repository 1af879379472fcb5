import { use } from 'react';
import { TextInput as NativeTextInput, type TextInputProps as NativeProps } from 'react-native';

import { translatePhrase } from '@/i18n/phrases';

import { dressed, LookContext, useShaped, useSpoken } from './look';

export interface TextInputProps extends NativeProps {
  ref?: React.Ref<NativeTextInput>;
}

/** A field to write in; its placeholder and label are translated, what people write never is. */
export function TextInput({ placeholder, accessibilityLabel, style, ...props }: TextInputProps) {
  const look = use(LookContext);
  const shaped = useShaped(style);
  return (
    <NativeTextInput
      {...props}
      placeholder={placeholder && translatePhrase(placeholder, look.words)}
      accessibilityLabel={useSpoken(accessibilityLabel)}
      style={[shaped, dressed(style, look)]}
    />
  );
}
