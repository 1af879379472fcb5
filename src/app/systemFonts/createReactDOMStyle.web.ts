/**
 * Wraps react-native-web's style compiler (see metro.config.js) to map Android's font family names
 * to the fonts of `registerSystemFonts`. CSS alone can't: `serif` is a keyword that no font face
 * overrides, and the "System" stack prefers the fonts of macOS and Windows to Roboto.
 */
import createReactDOMStyle from 'react-native-web/dist/exports/StyleSheet/compiler/createReactDOMStyle';

const SYSTEM = 'Roboto,Fallback,System';
const FAMILIES: Partial<Record<string, string>> = {
  System: SYSTEM,
  'sans-serif': SYSTEM,
  serif: '"Noto Serif",Fallback,serif',
};

export default function withSystemFonts(
  style: { font?: string; fontFamily?: string } | undefined,
  isInline?: boolean,
) {
  // Any other font falls back to the system's for the characters that it lacks.
  const fontFamily =
    style?.fontFamily && (FAMILIES[style.fontFamily] ?? `${style.fontFamily},${SYSTEM}`);
  // Text and TextInput set their default with the shorthand: "14px System".
  const font = style?.font?.replace('System', SYSTEM);
  if (!fontFamily && !font) return createReactDOMStyle(style, isInline);
  return createReactDOMStyle(
    { ...style, ...(font && { font }), ...(fontFamily && { fontFamily }) },
    isInline,
  );
}
