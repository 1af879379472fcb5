import { use } from 'react';
import { TextInput as NativeTextInput, type TextInputProps as NativeProps } from 'react-native';

import { translatePhrase } from '@/i18n/phrases';

import { textOverrides, DisplayPrefsContext, useCornerShape, useA11yLabel } from './displayPrefs';

export interface TextInputProps extends NativeProps {
  ref?: React.Ref<NativeTextInput>;
}

/** A field to write in; its placeholder and label are translated, what people write never is. */
export function TextInput({ placeholder, accessibilityLabel, style, ...props }: TextInputProps) {
  const look = use(DisplayPrefsContext);
  const shaped = useCornerShape(style);
  return (
    <NativeTextInput
      {...props}
      placeholder={placeholder && translatePhrase(placeholder, look.words)}
      accessibilityLabel={useA11yLabel(accessibilityLabel)}
      style={[shaped, textOverrides(style, look)]}
    />
  );
}
