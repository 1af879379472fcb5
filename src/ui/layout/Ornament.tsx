import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { Icon } from '../Icon';
import { View } from '../View';

interface OrnamentProps {
  color?: string;
  /** Only the stone's outline. */
  outline?: boolean;
  /** The length of each of its two lines. */
  line?: number;
  style?: StyleProp<ViewStyle>;
}

/** A small cut stone between two fine lines, as on the lid of a jewel case. */
export function Ornament({ color, outline = false, line = 32, style }: OrnamentProps) {
  const { gold } = useTheme();
  const tint = color ?? gold;
  const stroke = (
    <View style={{ width: line, height: 1.3, backgroundColor: tint, opacity: 0.55 }} />
  );
  return (
    <View aria-hidden style={[styles.row, style]}>
      {stroke}
      <Icon set="material" name={outline ? 'rhombus-outline' : 'rhombus'} size={9} color={tint} />
      {stroke}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
});
