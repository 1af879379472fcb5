/*
 * Draws a radial gradient that swells and brightens in a loop, alone or behind centred children.
 * One looping value drives both opacity and scale, so the glow is largest when it is brightest.
 * With animations off it stays halfway between the two extremes.
 */
import { useId, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { between, useLoop } from './useLoop';
import { Animated } from '../Animated';
import { Circle, Defs, RadialGradient, Stop, Svg } from '../svg';
import { View } from '../View';

interface GlowHaloProps {
  color?: string;
  size?: number;
  /**
   * The peak opacity of the whole halo; the low point is 0.55 of it. The default 0.55 pulses
   * between about 0.3 and 0.55.
   */
  strength?: number;
  /** The duration of half a pulse, in milliseconds. */
  speed?: number;
}

/** A soft, pulsing glow centred in its parent. */
export function GlowHalo({
  color = '#E0A23A',
  size = 220,
  strength = 0.55,
  speed = 2400,
}: GlowHaloProps) {
  const pulse = useLoop(speed);
  // Unique to each halo, so that several on one web page don't pick up each other's gradient.
  const gradientId = `halo${useId()}`;
  // The halo's corner sits at 50% of the parent, and negative margins of this size move its centre
  // there.
  const half = size / 2;
  return (
    <Animated.View
      aria-hidden
      style={[
        styles.halo,
        { width: size, height: size, marginLeft: -half, marginTop: -half },
        {
          opacity: between(pulse, 0.55 * strength, strength),
          transform: [{ scale: between(pulse, 0.86, 1.08) }],
        },
      ]}
    >
      <Svg width={size} height={size}>
        <Defs>
          <RadialGradient id={gradientId} cx="50%" cy="50%" r="50%">
            <Stop offset="0" stopColor={color} stopOpacity={0.9} />
            <Stop offset="0.45" stopColor={color} stopOpacity={0.35} />
            <Stop offset="1" stopColor={color} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={half} cy={half} r={half} fill={`url(#${gradientId})`} />
      </Svg>
    </Animated.View>
  );
}

interface GlowProps extends Omit<GlowHaloProps, 'speed'> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Centres its children over a halo. */
export function Glow({ color, size = 200, strength, style, children }: GlowProps) {
  // The halo comes first so that the children are drawn over it. Being absolutely positioned, it
  // takes no room in their layout.
  return (
    <View style={[styles.box, style]}>
      <GlowHalo color={color} size={size} strength={strength} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  halo: { position: 'absolute', left: '50%', top: '50%', pointerEvents: 'none' },
  box: { alignItems: 'center', justifyContent: 'center' },
});
