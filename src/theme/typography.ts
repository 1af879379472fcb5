import type { TextStyle } from 'react-native';

import type { AppTheme } from './build';

/** For titles: the edition's heading font, or the system font in bold. */
export const headingFont = (theme: AppTheme) =>
  theme.fontHeading ? { fontFamily: theme.fontHeading } : { fontWeight: '700' as const };

/** Like `headingFont`, but falls back to the system's serif font. */
export const serifFont = (theme: AppTheme) =>
  theme.fontHeading
    ? { fontFamily: theme.fontHeading }
    : { fontFamily: 'serif', fontWeight: '700' as const };

export type TextVariant =
  'title' | 'heading' | 'subheading' | 'body' | 'label' | 'small' | 'caption' | 'overline';

/** The type scale behind `<Text variant>`; spread an entry into a style where a prop won't do. */
export function typeScale(theme: AppTheme): Record<TextVariant, TextStyle> {
  const { title, body, caption } = theme.typography;
  return {
    title: { fontSize: title, lineHeight: title + 7, ...headingFont(theme) },
    heading: { fontSize: title - 3, lineHeight: title + 3, ...headingFont(theme) },
    subheading: { fontSize: body + 1, lineHeight: body + 7, fontWeight: '700' },
    body: { fontSize: body, lineHeight: body + 6 },
    label: { fontSize: body - 1, lineHeight: body + 4, fontWeight: '600' },
    small: { fontSize: body - 1, lineHeight: body + 4 },
    caption: { fontSize: caption, lineHeight: caption + 5 },
    overline: {
      fontSize: caption - 1,
      lineHeight: caption + 3,
      fontWeight: '700',
      letterSpacing: 0.8,
      textTransform: 'uppercase',
    },
  };
}

/** Keeps a light label legible over the gold gradient's bright end. */
export const labelShadow = {
  textShadowColor: 'rgba(40,20,0,0.7)',
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 4,
};
