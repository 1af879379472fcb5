import type { ViewStyle } from 'react-native';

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
