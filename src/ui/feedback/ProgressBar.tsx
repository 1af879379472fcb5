/*
 * Draws a horizontal bar and reports the same progress to screen readers. Both the fill's width
 * and the announced number come from one percentage.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { useA11yLabel } from '../displayPrefs';
import { View } from '../View';

interface ProgressBarProps {
  /** For screen readers, such as "Uploading". */
  label: string;
  /** From 0 to 1. NaN and Infinity, as from a total of 0, count as 0. */
  value: number;
  color?: string;
  height?: number;
  style?: StyleProp<ViewStyle>;
}

export function ProgressBar({ label, value, color, height = 8, style }: ProgressBarProps) {
  const { primary, line } = useTheme();
  const percent = toPercent(value);
  return (
    <View
      accessible
      role="progressbar"
      aria-label={useA11yLabel(label)}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(percent)}
      style={[styles.track, { height, borderRadius: height / 2, backgroundColor: line }, style]}
    >
      <View style={{ width: `${percent}%`, backgroundColor: color ?? primary }} />
    </View>
  );
}

/**
 * The finite check comes first because `Math.min` and `Math.max` pass NaN through. 0.256 gives
 * 25.6, drawn as it is and announced as 26; 1.4 gives 100.
 */
const toPercent = (fraction: number) =>
  Number.isFinite(fraction) ? Math.min(1, Math.max(0, fraction)) * 100 : 0;

/**
 * The row direction lets the fill stretch to the track's height, and the clipping rounds its ends.
 */
const styles = StyleSheet.create({ track: { flexDirection: 'row', overflow: 'hidden' } });
