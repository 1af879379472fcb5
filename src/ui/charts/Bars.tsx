/*
 * Lists each point as a row with its label and formatted value above a track, which is filled in
 * proportion to the largest value. Rows keep the order of the data; nothing is sorted here.
 */
import { useErpPalette, useErpStyles } from '@/theme/erpStyles';

import { makeChartStyles } from './chartStyles';
import { formatterFor, type Formatter } from './format';
import { maxOf, seriesColor, valuesOf, type DataPoint } from './series';
import { Text } from '../Text';
import { View } from '../View';

interface BarsProps {
  data?: readonly DataPoint[];
  money?: boolean;
  /** Used only where the palette has no colour for a row. */
  color?: string;
  /**
   * Takes precedence over `money` when given.
   */
  fmt?: Formatter;
}

/** A ranking: one horizontal bar for each point. */
export function Bars({ data = [], money = true, color, fmt }: BarsProps) {
  const erp = useErpPalette();
  const styles = useErpStyles(makeChartStyles);
  const format = fmt ?? formatterFor(money);
  const values = valuesOf(data);
  // Never below 1, so data of zeros divides cleanly, and a lone 0.5 fills half its track.
  const max = maxOf(values);
  // A fill is at least 3% wide, so that a zero still shows: 0 and 8 give 3% and 100%.
  return (
    <View>
      {values.map((value, index) => (
        <View key={index} style={styles.barRow}>
          <View style={styles.barTop}>
            <Text translate={false} numberOfLines={1} style={styles.barLbl}>
              {data[index]?.label}
            </Text>
            <Text translate={false} style={styles.barVal}>
              {format(value)}
            </Text>
          </View>
          <View style={styles.barTrack}>
            <View
              style={[
                styles.barFill,
                {
                  width: `${Math.max(3, (value / max) * 100)}%`,
                  backgroundColor: seriesColor(erp, index, color),
                },
              ]}
            />
          </View>
        </View>
      ))}
    </View>
  );
}
