/*
 * Draws a trend as a dotted line over a tinted area, on a grid with labelled levels. The values
 * become numbers, the largest sets the vertical scale, and two helpers map an index and a value to
 * view-box units, so that grid, line, fill and labels agree.
 */
import { useErpPalette } from '@/theme/erpStyles';

import { ChartLabel } from './ChartLabel';
import { shortNum, type Formatter } from './format';
import { describeSeries, maxOf, pathThrough, valuesOf, type DataPoint } from './series';
import { Circle, G, Path, Svg } from '../svg';
import { View } from '../View';

interface AreaProps {
  data?: readonly DataPoint[];
  height?: number;
  color?: string;
  fmtY?: Formatter;
}

/**
 * Bounds in a view box 300 units wide; the level labels end at 29, left of the plot.
 */
const LEFT = 34;
const RIGHT = 294;
const TOP = 8;
const GRID = [0, 0.33, 0.66, 1];

/** A trend over time. Needs at least two points. */
export function Area({ data = [], height = 150, color, fmtY = shortNum }: AreaProps) {
  const erp = useErpPalette();
  // A single point would make `last` 0, and `x` divides by it. The hook stays above this return so
  // that it runs on each render.
  if (data.length < 2) return null;

  const ink = color || erp.teal;
  const values = valuesOf(data);
  const max = maxOf(values);
  const last = data.length - 1;
  const bottom = height - 20;
  const x = (index: number) => LEFT + (index / last) * (RIGHT - LEFT);
  // SVG's y grows downwards. At height 150 `bottom` is 130, so 50 out of 100 lands at 130 - 0.5 *
  // 122 = 69.
  const y = (value: number) => bottom - (value / max) * (bottom - TOP);
  const points = values.map((value, index) => [x(index), y(value)] as const);
  const line = pathThrough(points);
  // The set drops repeats: four points give 0, 1 and 3, but two give 0, 0, 1 and so just 0 and 1.
  const labelled = [...new Set([0, Math.floor(last / 2), last])];

  return (
    <View accessible role="img" aria-label={describeSeries(data, fmtY)}>
      <Svg width="100%" height={height} viewBox={`0 0 300 ${height}`} preserveAspectRatio="none">
        {GRID.map((share) => (
          <G key={share}>
            <Path d={`M${LEFT},${y(share * max)} H${RIGHT}`} stroke={erp.line} strokeWidth={1} />
            <ChartLabel x={LEFT - 5} y={y(share * max) + 3} size={8} color={erp.faint} anchor="end">
              {fmtY(share * max)}
            </ChartLabel>
          </G>
        ))}
        <Path d={`${line} V${bottom} H${LEFT} Z`} fill={ink} opacity={0.14} />
        <Path
          d={line}
          fill="none"
          stroke={ink}
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
        {points.map(([cx, cy]) => (
          <Circle key={cx} cx={cx} cy={cy} r={2.6} fill={ink} />
        ))}
        {labelled.map((index) => (
          <ChartLabel
            key={index}
            x={x(index)}
            y={height - 6}
            size={8}
            color={erp.sub}
            anchor={index === 0 ? 'start' : index === last ? 'end' : 'middle'}
          >
            {data[index]?.label ?? ''}
          </ChartLabel>
        ))}
      </Svg>
    </View>
  );
}
