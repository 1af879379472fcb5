import { useEffect, useState } from 'react';

import { Animated } from '@/ui/Animated';
import { turn } from '@/ui/motion/useLoop';

/** From 0 to 1 at an even pace, again and again, also with reduced effects. */
export function useRotation(duration: number) {
  const [value] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const loop = Animated.loop(turn(value, duration));
    loop.start();
    return () => loop.stop();
  }, [value, duration]);
  return value;
}
