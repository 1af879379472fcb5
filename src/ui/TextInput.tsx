import { use } from 'react';
import { TextInput as NativeTextInput, type TextInputProps as NativeProps } from 'react-native';

import { translatePhrase } from '@/i18n/phrases';

import { textOverrides, DisplayPrefsContext, useCornerShape, useA11yLabel } from './displayPrefs';
import { useFormLock } from './forms/FormLock';

export interface TextInputProps extends NativeProps {
  ref?: React.Ref<NativeTextInput>;
}

/** A key can still arrive after the form has become busy: without a handler, its text is put back. */
const LOCKED: TextInputProps = { readOnly: true, onChangeText: undefined };

/** Translates its placeholder and accessibility label, never its value. */
export function TextInput({ placeholder, accessibilityLabel, style, ...props }: TextInputProps) {
  const prefs = use(DisplayPrefsContext);
  const shapedStyle = useCornerShape(style);
  return (
    <NativeTextInput
      {...props}
      {...(useFormLock() && LOCKED)}
      placeholder={placeholder && translatePhrase(placeholder, prefs.dictionary)}
      accessibilityLabel={useA11yLabel(accessibilityLabel)}
      style={[shapedStyle, textOverrides(style, prefs)]}
    />
  );
}
