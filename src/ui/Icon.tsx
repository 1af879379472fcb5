import ionicons from '@assets/icons/Ionicons.json';
import material from '@assets/icons/MaterialCommunityIcons.json';
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';

// Only glyphs that the app draws are in its fonts. For a new one, write its name where you draw it
// and run `node scripts/draw-icons.mjs`.
export type IconName = keyof typeof ionicons;
export type MaterialIconName = keyof typeof material;

/** For the app's start to load, by family name. */
export const iconFonts = {
  Ionicons: require('@assets/icons/Ionicons.ttf') as number,
  MaterialCommunityIcons: require('@assets/icons/MaterialCommunityIcons.ttf') as number,
};

interface Common {
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
  /** Only for a glyph that stands alone; one beside a text or in a labelled button stays silent. */
  label?: string;
}
export type IconProps = Common &
  ({ set?: 'ion'; name: IconName } | { set: 'material'; name: MaterialIconName });

/** A glyph: `<Icon name="heart" />`, or `<Icon set="material" name="diamond-stone" />`. */
export function Icon({ size = 22, color, style, label, ...glyph }: IconProps) {
  const code = glyph.set === 'material' ? material[glyph.name] : ionicons[glyph.name];
  const family = glyph.set === 'material' ? styles.material : styles.ion;
  const box = { width: size, height: size, fontSize: size, lineHeight: size, color };
  return (
    <Text
      selectable={false}
      allowFontScaling={false}
      {...(label ? { role: 'img', 'aria-label': label } : silent)}
      style={[family, box, style]}
    >
      {code ? String.fromCodePoint(code) : ''}
    </Text>
  );
}

const silent = { 'aria-hidden': true, importantForAccessibility: 'no', accessible: false } as const;

// Within a bold text, Android would look for a bold font of that name, and find none.
const upright = { fontWeight: 'normal', fontStyle: 'normal', textAlign: 'center' } as const;
const styles = StyleSheet.create({
  ion: { ...upright, fontFamily: 'Ionicons' },
  material: { ...upright, fontFamily: 'MaterialCommunityIcons' },
});
