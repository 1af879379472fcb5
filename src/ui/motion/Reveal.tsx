import { use, useEffect, useState, type ReactNode } from 'react';
import { Easing, type StyleProp, type ViewStyle } from 'react-native';

import { between, useAnimatedValue, useReducedEffects, NATIVE_DRIVER } from './useLoop';
import { Animated } from '../Animated';
import { useCornerShape } from '../displayPrefs';
import { SkipEntranceContext } from '../navigation/ScreenTransition';

interface RevealProps {
  /** The index in its list; the first few items are staggered. */
  index?: number;
  delay?: number;
  /** The distance it slides up. */
  rise?: number;
  duration?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Fades and slides its children into place on mount. */
export function Reveal({
  index = 0,
  delay = 70,
  rise = 8,
  duration = 200,
  style,
  children,
}: RevealProps) {
  const reducedEffects = useReducedEffects();
  const screenSkipsEntrance = use(SkipEntranceContext);
  const [skipEntrance] = useState(() => screenSkipsEntrance?.current ?? false);
  const instant = reducedEffects || skipEntrance;
  // Fixed on mount: in a list, another item may take this one's place.
  const [wait] = useState(Math.min(index, 4) * Math.min(delay, 40));
  const progress = useAnimatedValue(instant ? 1 : 0);
  useEffect(() => {
    if (instant) {
      progress.setValue(1);
      return;
    }
    const entrance = Animated.timing(progress, {
      toValue: 1,
      duration,
      delay: wait,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    });
    entrance.start();
    return () => entrance.stop();
  }, [progress, instant, wait, duration]);
  const animatedStyle = {
    opacity: progress,
    transform: [{ translateY: between(progress, rise, 0) }],
  };
  return <Animated.View style={[useCornerShape(style), animatedStyle]}>{children}</Animated.View>;
}
