/*
 * Draws a tiny chart from raw values, as bars or as a line. Both forms share the same scale, in
 * which the largest value, or 1 if that is greater, reaches full height.
 */
import { asNumber } from '@/net/reading';
import { useErpPalette } from '@/theme/erpStyles';

import { maxOf, pathThrough } from './series';
import { Path, Rect, Svg } from '../svg';

interface SparkProps {
  values?: readonly unknown[];
  color?: string;
  width?: number;
  height?: number;
  kind?: 'bar' | 'line';
}

const GAP = 1.6;

/** A word-sized trend without labels. Needs at least two values. */
export function Spark({ values = [], color, width = 58, height = 24, kind = 'bar' }: SparkProps) {
  const erp = useErpPalette();
  // One value would make `last` 0, by which the line's x is divided.
  if (values.length < 2) return null;

  const ink = color || erp.teal;
  const numbers = values.map((value) => asNumber(value));
  const max = maxOf(numbers);
  const shares = numbers.map((value) => value / max);
  const last = shares.length - 1;

  // The 2 units at the top and the minimum of 1.5 at the bottom keep the stroke, 0.9 to either
  // side, from being cut off.
  if (kind !== 'bar') {
    const line = pathThrough(
      shares.map((share, index) => [
        (index * width) / last,
        height - Math.max(1.5, share * (height - 2)),
      ]),
    );
    return (
      <Svg width={width} height={height}>
        <Path
          d={line}
          fill="none"
          stroke={ink}
          strokeWidth={1.8}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
    );
  }

  // Gaps lie between bars only, so the last one ends at `width`: two bars get (58 - 1.6) / 2 =
  // 28.2.
  const barWidth = (width - GAP * last) / shares.length;
  return (
    <Svg width={width} height={height}>
      {shares.map((share, index) => {
        // A zero keeps a bar of 2 units, at the lowest opacity of 0.35.
        const size = Math.max(2, share * height);
        return (
          <Rect
            key={index}
            x={index * (barWidth + GAP)}
            y={height - size}
            width={barWidth}
            height={size}
            rx={1.5}
            fill={ink}
            opacity={0.35 + 0.65 * share}
          />
        );
      })}
    </Svg>
  );
}
