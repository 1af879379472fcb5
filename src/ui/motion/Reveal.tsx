import { use, useEffect, useState, type ReactNode } from 'react';
import { Easing, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { useCornerShape } from '../displayPrefs';
import { between, useAnimated, NATIVE_DRIVER } from './useLoop';
import { SkipEntranceContext } from '../navigation/ScreenTransition';

interface RevealProps {
  /** The place in its list: the first few come one after another. */
  index?: number;
  delay?: number;
  /** How far it rises, and for how long. */
  rise?: number;
  duration?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Lets an item of a page or a list rise into place, once. */
export function Reveal({
  index = 0,
  delay = 70,
  rise = 8,
  duration = 200,
  style,
  children,
}: RevealProps) {
  const { reducedEffects } = useTheme();
  const there = use(SkipEntranceContext);
  const [isThere] = useState(() => there?.current ?? false);
  const still = reducedEffects || isThere;
  const shown = useAnimated(still ? 1 : 0);
  useEffect(() => {
    if (still) {
      shown.setValue(1);
      return;
    }
    const entrance = Animated.timing(shown, {
      toValue: 1,
      duration,
      delay: Math.min(index, 4) * Math.min(delay, 40),
      easing: Easing.out(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    });
    entrance.start();
    return () => entrance.stop();
  }, [shown, still, index, delay, duration]);
  const rising = { opacity: shown, transform: [{ translateY: between(shown, rise, 0) }] };
  return <Animated.View style={[useCornerShape(style), rising]}>{children}</Animated.View>;
}
