/**
 * Wraps react-native-web's style compiler (see metro.config.js) to map Android's font family names
 * to the fonts of `registerSystemFonts`. CSS alone can't: `serif` is a keyword that no font face
 * overrides, and the "System" stack prefers the fonts of macOS and Windows to Roboto. It also
 * enlarges every text by the phone's text size, as Android does.
 */
import createReactDOMStyle from 'react-native-web/dist/exports/StyleSheet/compiler/createReactDOMStyle';

const SYSTEM = 'Roboto,Fallback,System';
const FAMILIES: Partial<Record<string, string>> = {
  System: SYSTEM,
  'sans-serif': SYSTEM,
  serif: '"Noto Serif",Fallback,serif',
};

/** The font scale is that of `platform/fontScale.web.ts`. */
const scaled = (size?: number | string) =>
  typeof size === 'number' && size ? `calc(${size}px * var(--font-scale))` : size;

interface TextStyle {
  font?: string;
  fontFamily?: string;
  fontSize?: number | string;
  lineHeight?: number | string;
  letterSpacing?: number | string;
}

export default function withAndroidText(style: TextStyle | undefined, isInline?: boolean) {
  const { font, fontFamily, fontSize, lineHeight, letterSpacing } = style ?? {};
  if (!(font || fontFamily || fontSize || lineHeight || letterSpacing)) {
    return createReactDOMStyle(style, isInline);
  }
  return createReactDOMStyle(
    {
      ...style,
      // Text and TextInput set their default with the shorthand: "14px System".
      font: font?.replace('14px System', `${scaled(14)} ${SYSTEM}`),
      // Any other font falls back to the system's for the characters that it lacks.
      fontFamily: fontFamily && (FAMILIES[fontFamily] ?? `${fontFamily},${SYSTEM}`),
      fontSize: scaled(fontSize),
      lineHeight: scaled(lineHeight),
      letterSpacing: scaled(letterSpacing),
    },
    isInline,
  );
}
