import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { useA11yLabel } from '../displayPrefs';
import { View } from '../View';

interface ProgressSegment {
  /** A fraction of the whole track. */
  value: number;
  color: string;
}

interface ProgressBarProps {
  /** For screen readers, such as "Uploading". */
  label: string;
  /** From 0 to 1. NaN and Infinity, as from a total of 0, count as 0. */
  value: number;
  color?: string;
  /** Fills the track in several colours from the left; `value` is then only announced. */
  segments?: readonly ProgressSegment[];
  height?: number;
  style?: StyleProp<ViewStyle>;
}

export function ProgressBar({
  label,
  value,
  color,
  segments,
  height = 8,
  style,
}: ProgressBarProps) {
  const { primary, line } = useTheme();
  const fills = segments ?? [{ value, color: color ?? primary }];
  return (
    <View
      accessible
      role="progressbar"
      aria-label={useA11yLabel(label)}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(toPercent(value))}
      style={[styles.track, { height, borderRadius: height / 2, backgroundColor: line }, style]}
    >
      {fills.map((fill, index) => (
        <View
          key={index}
          style={{ width: `${toPercent(fill.value)}%`, backgroundColor: fill.color }}
        />
      ))}
    </View>
  );
}

const toPercent = (fraction: number) =>
  Number.isFinite(fraction) ? Math.min(1, Math.max(0, fraction)) * 100 : 0;

const styles = StyleSheet.create({ track: { flexDirection: 'row', overflow: 'hidden' } });
