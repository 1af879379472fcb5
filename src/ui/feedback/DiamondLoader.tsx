import { Animated } from '../Animated';
import { Icon } from '../Icon';
import { between, useLoop, useCanAnimate } from '../motion/useLoop';

interface DiamondLoaderProps {
  color?: string;
  size?: number;
}

/** A turning stone, for buttons that are busy. */
export function DiamondLoader({ color = '#fff', size = 20 }: DiamondLoaderProps) {
  const moving = useCanAnimate();
  const angle = useLoop(850, { yoyo: false });
  const swell = useLoop(425);
  const rotate = angle.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  const transform = moving
    ? [{ rotate }, { scale: between(swell, 0.82, 1.06) }]
    : [{ scale: 0.94 }];
  return (
    <Animated.View aria-hidden style={{ transform }}>
      <Icon set="material" name="diamond-stone" size={size} color={color} />
    </Animated.View>
  );
}
