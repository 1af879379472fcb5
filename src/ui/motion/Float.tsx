/*
 * Wraps children in a view whose vertical offset follows a looping value.
 */
import type { ReactNode } from 'react';
import { type StyleProp, type ViewStyle } from 'react-native';

import { between, useLoop } from './useLoop';
import { Animated } from '../Animated';
import { useCornerShape } from '../displayPrefs';

interface FloatProps {
  distance?: number;
  duration?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Moves its children gently up and down. */
export function Float({ distance = 6, duration = 2600, style, children }: FloatProps) {
  // Half the distance lies on each side of the layout position: 6 runs from 3 to -3. The loop's
  // resting value of 0.5 therefore gives no offset.
  const translateY = between(useLoop(duration), distance / 2, -distance / 2);
  return (
    <Animated.View style={[useCornerShape(style), { transform: [{ translateY }] }]}>
      {children}
    </Animated.View>
  );
}
