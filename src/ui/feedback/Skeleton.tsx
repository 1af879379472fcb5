import { type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';

import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { useCornerShape } from '../displayPrefs';
import { between, useLoop, useCanAnimate } from '../motion/useLoop';

export interface SkeletonProps {
  width?: DimensionValue;
  height?: DimensionValue;
  radius?: number;
  style?: StyleProp<ViewStyle>;
}

/** Holds the place of something that is on its way. */
export function Skeleton(props: SkeletonProps) {
  return <PulsingSkeleton {...props} pulse={usePulse()} />;
}

/** How strongly placeholders show at the moment. Those of one list share it and breathe as one. */
export function usePulse() {
  const breath = useLoop(700);
  return useCanAnimate() ? between(breath, 0.5, 1) : 0.7;
}
export type Pulse = ReturnType<typeof usePulse>;

export function PulsingSkeleton({
  width = '100%',
  height = 14,
  radius = 8,
  style,
  pulse,
}: SkeletonProps & { pulse: Pulse }) {
  const { primary, dark } = useTheme();
  const look = {
    width,
    height,
    borderRadius: radius,
    backgroundColor: alpha(primary, dark ? 0.22 : 0.12),
  };
  return <Animated.View style={[useCornerShape([look, style]), { opacity: pulse }]} />;
}
