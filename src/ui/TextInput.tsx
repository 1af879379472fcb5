import { use } from 'react';
import { TextInput as NativeTextInput, type TextInputProps as NativeProps } from 'react-native';

import { translatePhrase } from '@/i18n/phrases';
import { plainDigits } from '@/lib/text';

import { textOverrides, DisplayPrefsContext, useCornerShape, useA11yLabel } from './displayPrefs';
import { useFormLock } from './forms/FormLock';
import { useTypedInput } from './forms/typedInputs';

export interface TextInputProps extends NativeProps {
  ref?: React.Ref<NativeTextInput>;
}

/** For a busy form: a key that still arrives has no handler, and the old text is restored. */
const LOCKED: TextInputProps = { readOnly: true, onChangeText: undefined };

const isForNumbers = ({ keyboardType, inputMode }: TextInputProps) =>
  /num|decimal|phone|tel/.test(`${keyboardType} ${inputMode}`);

/**
 * Translates its placeholder and accessibility label, never its value. With a keyboard for numbers,
 * the digits of other scripts become 0 to 9.
 */
export function TextInput({ placeholder, accessibilityLabel, style, ...props }: TextInputProps) {
  const prefs = use(DisplayPrefsContext);
  const shapedStyle = useCornerShape(style);
  const markTyped = useTypedInput(props.value);
  return (
    <NativeTextInput
      {...props}
      onChangeText={(text) => {
        markTyped();
        props.onChangeText?.(isForNumbers(props) ? plainDigits(text) : text);
      }}
      {...(useFormLock() && LOCKED)}
      placeholder={placeholder && translatePhrase(placeholder, prefs.dictionary)}
      accessibilityLabel={useA11yLabel(accessibilityLabel)}
      style={[shapedStyle, textOverrides(style, prefs)]}
    />
  );
}
