/*
 * Derives the tile's box, its wash and the icon's colour from one size and one tint.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { legibleOnWash } from '@/theme/readableOn';

import { Icon, type IconProps } from '../Icon';
import { View } from '../View';

type IconTileProps = IconProps & {
  round?: boolean;
  iconSize?: number;
  tileStyle?: StyleProp<ViewStyle>;
};

/** An icon on a tinted tile, at the start of a row. `size` is the tile's. */
export function IconTile({
  size = 40,
  iconSize = size / 2,
  color,
  round,
  tileStyle,
  ...icon
}: IconTileProps) {
  // `card` is the background handed to `legibleOnWash`, so the icon's colour is worked out for a
  // tile that lies on a card.
  const { primary, card } = useTheme();
  const tint = color ?? primary;
  // A tile of 40 gets a corner radius of 12, or with `round` 20, which is half its side and makes
  // a circle.
  const box = { width: size, height: size, borderRadius: size * (round ? 0.5 : 0.3) };
  return (
    <View style={[styles.tile, box, { backgroundColor: alpha(tint, 0.12) }, tileStyle]}>
      <Icon {...icon} size={iconSize} color={legibleOnWash(tint, card)} />
    </View>
  );
}

const styles = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
