import { useState } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { TextInput, type TextInputProps } from '@/ui/TextInput';

const MIN_HEIGHT = 40;
const BORDERS = 2;
const MAX_HEIGHT = 100;

/** A composer's text field; with `multiline` it grows with its text, then scrolls. */
export function ComposerInput(props: TextInputProps) {
  const { faint } = useTheme();
  const styles = useStyles(makeStyles);
  const [contentHeight, setContentHeight] = useState(0);
  const height = props.value
    ? Math.min(MAX_HEIGHT, Math.max(MIN_HEIGHT, contentHeight + BORDERS))
    : MIN_HEIGHT;
  return (
    <TextInput
      placeholderTextColor={faint}
      onContentSizeChange={
        props.multiline
          ? ({ nativeEvent }) => setContentHeight(nativeEvent.contentSize.height)
          : undefined
      }
      {...props}
      style={[styles.input, { height }, props.style]}
    />
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    input: {
      flex: 1,
      minWidth: 0,
      marginVertical: 4,
      paddingHorizontal: 14,
      paddingVertical: 9,
      borderWidth: 1,
      borderRadius: 20,
      borderColor: t.line,
      backgroundColor: t.input,
      color: t.ink,
      fontSize: 15,
      lineHeight: 20,
    },
  });
