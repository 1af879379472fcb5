/*
 * Draws a text field whose height is worked out from its measured content, and whose border takes
 * the primary colour while it has focus. The caller's props override the defaults, but its focus
 * handlers run after the ones here.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { useTextScale } from '@/ui/displayPrefs';
import { TextInput, type TextInputProps } from '@/ui/TextInput';

const LINE_HEIGHT = 20;
const PADDING = 9;
/**
 * The top and bottom `borderWidth` of 1 in the style; change them together.
 */
const BORDERS = 2;
const MAX_HEIGHT = 100;

/** A composer's text field; with `multiline` it grows with its text, then scrolls. */
export function ComposerInput(props: TextInputProps) {
  const { faint, primary } = useTheme();
  const styles = useStyles(makeStyles);
  // Stays 0 without `multiline`, or when the caller's own `onContentSizeChange` replaces the one
  // here.
  const [contentHeight, setContentHeight] = useState(0);
  const [focused, setFocused] = useState(false);
  // At a text scale of 1 this is 20 + 18 + 2 = 40, at 1.5 it is 50; scales below 1 count as 1.
  const oneLine = Math.round(LINE_HEIGHT * Math.max(1, useTextScale())) + 2 * PADDING + BORDERS;
  // An empty field ignores the last measurement, so it shrinks at once when its text is cleared.
  // Content of 70 gives 72; content of 120 stops at 100.
  const height = props.value
    ? Math.min(MAX_HEIGHT, Math.max(oneLine, contentHeight + BORDERS))
    : oneLine;
  return (
    <TextInput
      placeholderTextColor={faint}
      onContentSizeChange={
        props.multiline
          ? ({ nativeEvent }) => setContentHeight(nativeEvent.contentSize.height)
          : undefined
      }
      {...props}
      onFocus={(event) => {
        setFocused(true);
        props.onFocus?.(event);
      }}
      onBlur={(event) => {
        setFocused(false);
        props.onBlur?.(event);
      }}
      style={[styles.input, { height }, focused && { borderColor: primary }, props.style]}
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
      paddingVertical: PADDING,
      borderWidth: 1,
      borderRadius: 20,
      borderColor: t.line,
      backgroundColor: t.input,
      color: t.ink,
      fontSize: 15,
      lineHeight: LINE_HEIGHT,
      // The border shows focus, as in a `Field`.
      outlineStyle: 'solid',
      outlineWidth: 0,
    },
  });
