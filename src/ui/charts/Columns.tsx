/*
 * Draws a column for each point on a common baseline, with the value above it and the label below.
 * The column width follows from the number of points, and the height from the largest value.
 */
import { useErpPalette } from '@/theme/erpStyles';

import { ChartLabel } from './ChartLabel';
import { formatterFor } from './format';
import { describeSeries, maxOf, valuesOf, type DataPoint } from './series';
import { G, Path, Rect, Svg } from '../svg';
import { View } from '../View';

interface ColumnsProps {
  data?: readonly DataPoint[];
  height?: number;
  money?: boolean;
  color?: string;
}

const WIDTH = 300;
const GAP = 14;
const MIN_COLUMN = 14;
/** Room for the value above the tallest column. */
const HEADROOM = 14;

/** Vertical columns with their values. Ten fit; more run over the right edge. */
export function Columns({ data = [], height = 130, money = false, color }: ColumnsProps) {
  const erp = useErpPalette();
  const format = formatterFor(money);
  const values = valuesOf(data);
  const max = maxOf(values);
  // Keeps the width finite when there is no data.
  const count = Math.max(1, data.length);
  // There is a gap on both sides of each column. Three columns get (300 - 56) / 3 = 81.3 units and
  // ten get 14.6; eleven would get 12, so the minimum applies and the last one ends at 308.
  const width = Math.max(MIN_COLUMN, (WIDTH - GAP * (count + 1)) / count);
  const baseline = height - 26;
  return (
    <View accessible role="img" aria-label={describeSeries(data, format)}>
      <Svg width="100%" height={height} viewBox={`0 0 ${WIDTH} ${height}`}>
        <Path d={`M0,${baseline} H${WIDTH}`} stroke={erp.line} strokeWidth={1} />
        {values.map((value, index) => {
          // At height 130 the baseline is 104, so the largest value is 90 units tall and its text
          // sits at 9. Zero still gets 2 units.
          const size = Math.max(2, (value / max) * (baseline - HEADROOM));
          const x = GAP + index * (width + GAP);
          const top = baseline - size;
          return (
            <G key={index}>
              <Rect
                x={x}
                y={top}
                width={width}
                height={size}
                rx={4}
                fill={color || erp.teal}
                opacity={0.9}
              />
              <ChartLabel x={x + width / 2} y={top - 5} size={9} weight="700" color={erp.ink}>
                {format(value)}
              </ChartLabel>
              <ChartLabel x={x + width / 2} y={baseline + 15} size={10} color={erp.sub}>
                {data[index]?.label ?? ''}
              </ChartLabel>
            </G>
          );
        })}
      </Svg>
    </View>
  );
}
