/*
 * Provides an animated value that loops while the component is mounted; a changed duration stops
 * the old loop before the next one starts.
 */
import { useEffect, useState } from 'react';

import { Animated } from '@/ui/Animated';
import { linearTiming } from '@/ui/motion/useLoop';

/** Loops linearly from 0 to 1, even with reduced effects. */
export function useRotation(duration: number) {
  // The initialiser runs once, so later renders keep the value that the loop is driving.
  const [value] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const loop = Animated.loop(linearTiming(value, duration));
    loop.start();
    return () => loop.stop();
  }, [value, duration]);
  return value;
}
