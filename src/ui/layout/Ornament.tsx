import type { StyleProp, ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { HStack } from './HStack';
import { Icon } from '../Icon';
import { View } from '../View';

interface OrnamentProps {
  color?: string;
  /** Uses the outlined diamond. */
  outline?: boolean;
  /** Length of each line. */
  line?: number;
  style?: StyleProp<ViewStyle>;
}

/** A decorative divider: a small diamond between two thin lines. */
export function Ornament({ color, outline = false, line = 32, style }: OrnamentProps) {
  const { primary } = useTheme();
  const tint = color ?? primary;
  const rule = <View style={{ width: line, height: 1.3, backgroundColor: tint, opacity: 0.55 }} />;
  return (
    <HStack aria-hidden gap={8} justify="center" style={style}>
      {rule}
      <Icon set="material" name={outline ? 'rhombus-outline' : 'rhombus'} size={9} color={tint} />
      {rule}
    </HStack>
  );
}
