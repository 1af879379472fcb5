/*
 * Slides a slanted gradient band across its parent from left to right, then keeps it out of view
 * until the next cycle. The loop restarts at 0 instead of reversing, so the band never travels
 * back.
 */
import { StyleSheet } from 'react-native';

import { useLoop } from './useLoop';
import { Animated } from '../Animated';
import { Gradient } from '../Gradient';

interface ShineSweepProps {
  /** The distance to sweep: the parent's width. */
  width?: number;
  every?: number;
  color?: string;
}

/** A band of light that crosses its parent periodically. */
export function ShineSweep({
  width = 360,
  every = 3400,
  color = 'rgba(255,255,255,0.55)',
}: ShineSweepProps) {
  // The crossing takes the first 35% of a cycle, 1190 ms of 3400, and the rest is a pause past the
  // right edge. The loop's resting value of 0.5 falls in that pause, so no band shows while
  // animations are off.
  const translateX = useLoop(every, { yoyo: false }).interpolate({
    inputRange: [0, 0.35, 1],
    outputRange: [-120, width + 60, width + 60],
  });
  return (
    <Animated.View style={[styles.band, { transform: [{ translateX }, { skewX: '-20deg' }] }]}>
      <Gradient
        colors={['rgba(255,255,255,0)', color, 'rgba(255,255,255,0)']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.light}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  band: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 70, pointerEvents: 'none' },
  light: { flex: 1 },
});
