/*
 * Draws tinted blocks that stand in for content. `usePulse` makes the opacity and
 * `PulsingSkeleton` applies it; `Skeleton` joins the two for a block on its own.
 */
import { type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';

import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { useCornerShape } from '../displayPrefs';
import { between, useLoop, useCanAnimate } from '../motion/useLoop';

interface SkeletonProps {
  width?: DimensionValue;
  height?: DimensionValue;
  radius?: number;
  style?: StyleProp<ViewStyle>;
}

/** A pulsing placeholder for content that is loading. */
export function Skeleton(props: SkeletonProps) {
  return <PulsingSkeleton {...props} pulse={usePulse()} />;
}

/** An animated opacity. Share one across a list so that its skeletons pulse in sync. */
export function usePulse() {
  const progress = useLoop(700);
  // Without animation the opacity stays at 0.7, inside the pulse's range. `useLoop` is called in
  // either case, since hooks must run in the same order on each render.
  return useCanAnimate() ? between(progress, 0.5, 1) : 0.7;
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
  const baseStyle = {
    width,
    height,
    borderRadius: radius,
    backgroundColor: alpha(primary, dark ? 0.22 : 0.12),
  };
  // The pulse comes last, so it overrides an `opacity` in the caller's `style`.
  return (
    <Animated.View
      testID="skeleton"
      style={[useCornerShape([baseStyle, style]), { opacity: pulse }]}
    />
  );
}
