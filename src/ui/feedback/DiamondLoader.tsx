/*
 * Spins and pulses an icon, or shows it at a fixed scale when animation is not possible.
 */
import { Animated } from '../Animated';
import { Icon } from '../Icon';
import { between, useLoop, useCanAnimate } from '../motion/useLoop';

interface DiamondLoaderProps {
  color?: string;
  size?: number;
}

/** A spinning diamond for busy buttons. */
export function DiamondLoader({ color = '#fff', size = 20 }: DiamondLoaderProps) {
  const canAnimate = useCanAnimate();
  // Without yoyo the angle starts over at 0, which looks the same as 360 degrees, so the turn has
  // no visible jump.
  const angle = useLoop(850, { yoyo: false });
  const pulse = useLoop(425);
  const rotate = angle.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  // The still scale, 0.94, is midway between 0.82 and 1.06.
  const transform = canAnimate
    ? [{ rotate }, { scale: between(pulse, 0.82, 1.06) }]
    : [{ scale: 0.94 }];
  return (
    <Animated.View aria-hidden style={{ transform }}>
      <Icon set="material" name="diamond-stone" size={size} color={color} />
    </Animated.View>
  );
}
