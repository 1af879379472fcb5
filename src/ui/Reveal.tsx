import { useEffect, type ReactNode } from 'react';
import { Animated, Easing, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { between, useAnimated, useNativeDriver } from './useLoop';

interface RevealProps {
  /** The place in its list: the first few come one after another. */
  index?: number;
  delay?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Lets an item of a page or a list rise into place, once. */
export function Reveal({ index = 0, delay = 70, style, children }: RevealProps) {
  const { reducedEffects } = useTheme();
  const shown = useAnimated(reducedEffects ? 1 : 0);
  useEffect(() => {
    if (reducedEffects) {
      shown.setValue(1);
      return;
    }
    const entrance = Animated.timing(shown, {
      toValue: 1,
      duration: 200,
      delay: Math.min(index, 4) * Math.min(delay, 40),
      easing: Easing.out(Easing.cubic),
      useNativeDriver,
    });
    entrance.start();
    return () => entrance.stop();
  }, [shown, reducedEffects, index, delay]);
  const rising = { opacity: shown, transform: [{ translateY: between(shown, 8, 0) }] };
  return <Animated.View style={[style, rising]}>{children}</Animated.View>;
}
