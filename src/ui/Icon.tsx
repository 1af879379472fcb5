import ionicons from '@assets/icons/Ionicons.json';
import material from '@assets/icons/MaterialCommunityIcons.json';
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';

import { ownFontScale } from '@/platform/fontScale';

// The icon fonts are subset to the glyphs in use. After using a new name, run `npm run icons`.
export type IconName = keyof typeof ionicons;
export type MaterialIconName = keyof typeof material;

/** Loaded at startup, keyed by font family. */
export const iconFonts = {
  Ionicons: require('@assets/icons/Ionicons.ttf') as number,
  MaterialCommunityIcons: require('@assets/icons/MaterialCommunityIcons.ttf') as number,
};

interface BaseIconProps {
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
}
export type IconProps = BaseIconProps &
  ({ set?: 'ion'; name: IconName } | { set: 'material'; name: MaterialIconName });

/** `<Icon name="heart" />`, or `<Icon set="material" name="diamond-stone" />`. Screen readers skip it. */
export function Icon({ size = 22, color, style, ...glyph }: IconProps) {
  const code = glyph.set === 'material' ? material[glyph.name] : ionicons[glyph.name];
  const family = glyph.set === 'material' ? styles.material : styles.ion;
  const box = { width: size, height: size, fontSize: size, lineHeight: size, color };
  return (
    <Text
      selectable={false}
      allowFontScaling={false}
      aria-hidden
      importantForAccessibility="no"
      accessible={false}
      style={[family, box, style]}
    >
      {code ? String.fromCodePoint(code) : ''}
    </Text>
  );
}

// Nested in bold text, Android would look for a bold variant of the icon font and find none.
const base = {
  fontWeight: 'normal',
  fontStyle: 'normal',
  textAlign: 'center',
  ...ownFontScale(1),
} as const;
const styles = StyleSheet.create({
  ion: { ...base, fontFamily: 'Ionicons' },
  material: { ...base, fontFamily: 'MaterialCommunityIcons' },
});
