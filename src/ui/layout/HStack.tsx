import { StyleSheet, type ViewStyle } from 'react-native';

import { useTextScale } from '../displayPrefs';
import { View, type ViewProps } from '../View';

interface HStackProps extends ViewProps {
  gap?: number;
  align?: ViewStyle['alignItems'];
  justify?: ViewStyle['justifyContent'];
  wrap?: boolean;
}

/** Children side by side, centred vertically. */
export function HStack({ gap, align = 'center', justify, wrap, style, ...props }: HStackProps) {
  const row: ViewStyle = {
    flexDirection: 'row',
    alignItems: align,
    justifyContent: justify,
    flexWrap: wrap ? 'wrap' : undefined,
    gap,
  };
  return <View {...props} style={[row, style]} />;
}

interface FillProps extends ViewProps {
  /** The width that its text needs at the normal text size. */
  textWidth?: number;
  gap?: number;
}

/**
 * Fills the rest of a row. With enlarged text it claims a minimum width, so that an `HStack` with
 * `wrap` moves the other children below it.
 */
export function Fill({ textWidth = 90, gap, style, ...props }: FillProps) {
  const textScale = useTextScale();
  const flexBasis = textScale > 1.15 ? textWidth * textScale : 0;
  return <View {...props} style={[styles.fill, { flexBasis, gap }, style]} />;
}

const styles = StyleSheet.create({
  fill: { flexGrow: 1, flexShrink: 1, minWidth: 0 },
});
