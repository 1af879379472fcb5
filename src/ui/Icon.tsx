import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { StyleProp, TextStyle } from 'react-native';

export type IconName = keyof typeof Ionicons.glyphMap;
export type MaterialIconName = keyof typeof MaterialCommunityIcons.glyphMap;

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
export function Icon({ label, size = 22, color, style, ...glyph }: IconProps) {
  const props = { size, color, style, accessibilityLabel: label, 'aria-hidden': !label };
  return glyph.set === 'material' ? (
    <MaterialCommunityIcons name={glyph.name} {...props} />
  ) : (
    <Ionicons name={glyph.name} {...props} />
  );
}
