/*
 * Draws a round gradient box that centres its children, in the accent's colours unless others are
 * given.
 */
import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useAccent } from '@/theme/current';
import { Gradient } from '@/ui/Gradient';

interface DiscProps {
  /**
   * The diameter: 38 gives a corner radius of 19.
   */
  size: number;
  /** The accent's shades by default. */
  colors?: readonly [string, string, string];
  /**
   * Applied last, so it can add a margin but also override the circle's size and radius.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A circle filled with a diagonal gradient. */
export function Disc({ size, colors, style, children }: DiscProps) {
  // Read even when `colors` is given, since a hook can't be called conditionally.
  const { lite, gold, deep } = useAccent();
  return (
    <Gradient
      colors={colors ?? [lite, gold, deep]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[styles.disc, { width: size, height: size, borderRadius: size / 2 }, style]}
    >
      {children}
    </Gradient>
  );
}

const styles = StyleSheet.create({ disc: { alignItems: 'center', justifyContent: 'center' } });
