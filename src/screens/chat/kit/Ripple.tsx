/*
 * Loops one `progress` value from 0 to 1 and derives both scale and opacity from it, so the two
 * stay in step. The loop runs only while `active` is set and animation is allowed; otherwise the
 * circle rests in its starting state.
 */
import { useEffect } from 'react';
import { Easing, StyleSheet, type ViewStyle } from 'react-native';

import { Animated } from '@/ui/Animated';
import { between, NATIVE_DRIVER, useAnimatedValue, useCanAnimate } from '@/ui/motion/useLoop';

interface RippleProps {
  size: number;
  scale: readonly [from: number, to: number];
  /** The opacity at the start, and the one at the fraction `at` of a cycle; it ends at 0. */
  fade: readonly [from: number, through: number, at: number];
  duration: number;
  /** A pause before each cycle. */
  delay?: number;
  active?: boolean;
  /**
   * Comes before the animated opacity and transform, so it can't override them.
   */
  style: ViewStyle;
}

/** A circle that keeps growing and fading behind its parent's centred content. */
export function Ripple({
  size,
  scale,
  fade,
  duration,
  delay = 0,
  active = true,
  style,
}: RippleProps) {
  const progress = useAnimatedValue(0);
  // The hook comes first because `&&` would skip it whenever `active` is false.
  const running = useCanAnimate() && active;
  useEffect(() => {
    if (!running) return;
    const grow = Animated.timing(progress, {
      toValue: 1,
      duration,
      easing: Easing.out(Easing.ease),
      useNativeDriver: NATIVE_DRIVER,
    });
    // Ends a delayed cycle by going back to 0 at once, so the next pause shows the starting state.
    const rewind = Animated.timing(progress, {
      toValue: 0,
      duration: 0,
      useNativeDriver: NATIVE_DRIVER,
    });
    const loop = Animated.loop(
      delay ? Animated.sequence([Animated.delay(delay), grow, rewind]) : grow,
    );
    loop.start();
    // Also runs when the duration or delay changes; resetting to 0 lets the next loop start
    // afresh.
    return () => {
      loop.stop();
      progress.setValue(0);
    };
  }, [progress, running, duration, delay]);

  const [from, through, at] = fade;
  // A `fade` of [0.5, 0.18, 0.6] gives 0.5 at progress 0, 0.34 at 0.3, 0.18 at 0.6 and 0 at 1.
  // `at` must lie between 0 and 1, as the input range has to ascend.
  const opacity = progress.interpolate({ inputRange: [0, at, 1], outputRange: [from, through, 0] });
  return (
    <Animated.View
      style={[
        styles.ripple,
        { width: size, height: size, borderRadius: size / 2 },
        style,
        { opacity, transform: [{ scale: between(progress, ...scale) }] },
      ]}
    />
  );
}

/**
 * Absolute, so it takes no room in the parent, and without pointer events, so touches reach what
 * lies around it.
 */
const styles = StyleSheet.create({ ripple: { position: 'absolute', pointerEvents: 'none' } });
