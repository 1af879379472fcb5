/*
 * Draws a loading indicator from three layers: a halo, a rotating ring and a pulsing dot in the
 * centre. One effect drives the angle and the pulse, and the layers are sized from a single width.
 */
import { useEffect, useId } from 'react';
import { StyleSheet } from 'react-native';

import { Animated } from '../Animated';
import { GlowHalo } from '../motion/GlowHalo';
import {
  between,
  yoyoTiming,
  linearTiming,
  useAnimatedValue,
  useCanAnimate,
} from '../motion/useLoop';
import { Circle, Defs, LinearGradient, Stop, Svg } from '../svg';
import { View, type ViewProps } from '../View';

interface GlowSpinnerProps extends ViewProps {
  color?: string;
  /** "small", "large", or a diameter. */
  size?: number | string;
  animating?: boolean;
  hidesWhenStopped?: boolean;
}

const sizes: Record<string, number> = { small: 22, large: 40 };

/** The app's `ActivityIndicator`. */
export function GlowSpinner({
  color = '#D4A017',
  size = 'small',
  animating = true,
  hidesWhenStopped = true,
  style,
  ...rest
}: GlowSpinnerProps) {
  // The hook comes first because && would skip it when animating is false, and hooks must run on
  // every render.
  const shouldAnimate = useCanAnimate() && animating;
  const angle = useAnimatedValue(0);
  const pulse = useAnimatedValue(0);
  useEffect(() => {
    if (!shouldAnimate) return;
    const loops = [Animated.loop(linearTiming(angle, 900)), Animated.loop(yoyoTiming(pulse, 650))];
    loops.forEach((loop) => loop.start());
    // Going back to 0 leaves a stopped but still visible spinner in its starting position, not
    // frozen in mid-turn.
    return () => {
      loops.forEach((loop) => loop.stop());
      angle.setValue(0);
      pulse.setValue(0);
    };
  }, [shouldAnimate, angle, pulse]);

  // Must stay below the hooks, whose number may not change between renders.
  if (!animating && hidesWhenStopped) return null;

  // "large" gives 40; an unknown name gives 22, as does a number written as a string.
  const width = typeof size === 'number' ? size : (sizes[size] ?? 22);
  // At width 40 this is 10.4, rounded to 10, which puts the dot at (40 - 10) / 2 = 15 from the
  // left and top.
  const dot = Math.max(4, Math.round(width * 0.26));
  const rotate = angle.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <View
      role="progressbar"
      aria-label="Loading"
      {...rest}
      style={[styles.container, { width, height: width }, style]}
    >
      <GlowHalo color={color} size={width * 2.2} strength={0.4} speed={1300} />
      <Animated.View style={{ width, height: width, transform: [{ rotate }] }}>
        <Ring width={width} color={color} />
      </Animated.View>
      <Animated.View
        style={[
          styles.dot,
          { width: dot, height: dot, borderRadius: dot / 2, backgroundColor: color },
          { left: (width - dot) / 2, top: (width - dot) / 2 },
          { opacity: between(pulse, 0.35, 0.9), transform: [{ scale: between(pulse, 0.55, 1) }] },
        ]}
      />
    </View>
  );
}

/** A faint ring with a bright arc on it. */
function Ring({ width, color }: { width: number; color: string }) {
  // Unique per ring, so that several spinners on a web page don't pick up each other's gradient.
  const gradientId = `arc${useId()}`;
  const strokeWidth = Math.max(2, Math.round(width / 9));
  // Half of a stroke lies outside its circle, so the radius leaves room for it. Width 40 gives a
  // stroke of 4 and a radius of 18.
  const r = (width - strokeWidth) / 2;
  // The dash covers 70% of this length and the gap after it is a full turn, so just one arc shows.
  const circumference = 2 * Math.PI * r;
  const circle = { cx: width / 2, cy: width / 2, r, strokeWidth, fill: 'none' };
  return (
    <Svg width={width} height={width}>
      <Defs>
        <LinearGradient id={gradientId} x1="0%" y1="0%" x2="100%" y2="100%">
          <Stop offset="0" stopColor={color} stopOpacity={1} />
          <Stop offset="1" stopColor={color} stopOpacity={0.05} />
        </LinearGradient>
      </Defs>
      <Circle {...circle} stroke={color} strokeOpacity={0.14} />
      <Circle
        {...circle}
        stroke={`url(#${gradientId})`}
        strokeLinecap="round"
        strokeDasharray={`${0.7 * circumference} ${circumference}`}
      />
    </Svg>
  );
}

export default GlowSpinner;

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  dot: { position: 'absolute' },
});
