import { StyleSheet } from 'react-native';

import { mix } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Icon, type IconProps } from '@/ui/Icon';
import { View } from '@/ui/View';

/** An icon on a tint of its own colour; `size` is the tile's. */
export function IconTile({
  size = 38,
  color,
  round = false,
  ...icon
}: IconProps & { round?: boolean }) {
  const { primary, card } = useTheme();
  const tint = color ?? primary;
  const backgroundColor = mix(tint, card, 0.89);
  const borderRadius = round ? size / 2 : 12;
  return (
    <View style={[styles.tile, { width: size, height: size, borderRadius, backgroundColor }]}>
      <Icon {...icon} size={Math.round(size / 2)} color={legible(tint, backgroundColor)} />
    </View>
  );
}

const styles = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
