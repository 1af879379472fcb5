import { use } from 'react';
import { StyleSheet, Text as NativeText, type TextProps as NativeTextProps } from 'react-native';

import { translatePhrase } from '@/i18n/phrases';

import { LookContext } from './look';

export interface TextProps extends NativeTextProps {
  /** False for people's names and what they write: never sent for translation. */
  translate?: boolean;
  ref?: React.Ref<NativeText>;
}

/** A text in the person's own language and text size. */
export function Text({ translate = true, ...props }: TextProps) {
  const look = use(LookContext);
  if (look.plain) return <NativeText {...props} />;

  const { children } = props;
  const size = StyleSheet.flatten(props.style)?.fontSize;
  const scaled = look.scale !== 1 && typeof size === 'number';
  return (
    <NativeText
      {...props}
      style={[
        look.face ? { fontFamily: look.face } : null,
        props.style,
        scaled ? { fontSize: Math.round(size * look.scale) } : null,
      ]}
    >
      {translate && typeof children === 'string' ? translatePhrase(children) : children}
    </NativeText>
  );
}
