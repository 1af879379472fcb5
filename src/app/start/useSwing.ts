import { useEffect, useState } from 'react';
import { Easing } from 'react-native';

import { Animated } from '@/ui/Animated';
import { NATIVE_DRIVER } from '@/ui/motion/useLoop';

/** Loops from 0 to 1 and back, even with reduced effects, to show that the app is running. */
export function useSwing(duration: number) {
  const [value] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const easing = Easing.inOut(Easing.quad);
    const to = (toValue: number) =>
      Animated.timing(value, { toValue, duration, easing, useNativeDriver: NATIVE_DRIVER });
    const swing = Animated.loop(Animated.sequence([to(1), to(0)]));
    swing.start();
    return () => swing.stop();
  }, [value, duration]);
  return value;
}
