import { use } from 'react';
import { Text as NativeText, type TextProps as NativeTextProps } from 'react-native';

import { translatePhrase } from '@/i18n/phrases';

import { textOverrides, DisplayPrefsContext } from './displayPrefs';

export interface TextProps extends NativeTextProps {
  /** False for people's names and what they write: never sent for translation. */
  translate?: boolean;
  ref?: React.Ref<NativeText>;
}

/** A text in the person's own language and text size. */
export function Text({ translate = true, ...props }: TextProps) {
  const look = use(DisplayPrefsContext);
  if (look.plain) return <NativeText {...props} />;

  const { style, children } = props;
  const over = textOverrides(style, look);
  const words =
    typeof children === 'string' && translate ? translatePhrase(children, look.words) : children;
  const text = (
    <NativeText {...props} style={over ? [style, over] : style}>
      {words}
    </NativeText>
  );
  const holdsTexts = typeof children === 'object' && children !== null;
  return look.inner && holdsTexts ? (
    <DisplayPrefsContext value={look.inner}>{text}</DisplayPrefsContext>
  ) : (
    text
  );
}
