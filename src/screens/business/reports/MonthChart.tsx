import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { BizReport } from './report';
import { amt, monthName } from '../kit/figures';
import { TINT } from '../kit/tints';

/** Invoiced beside paid, month by month. */
export function MonthChart({ monthly, symbol }: { monthly: BizReport['monthly']; symbol: string }) {
  const { primary } = useTheme();
  const series = [
    { key: 'invoiced', label: 'Invoiced', backgroundColor: primary },
    { key: 'paid', label: 'Paid', backgroundColor: TINT.green },
  ] as const;
  const scale = Math.max(1, ...monthly.flatMap(({ invoiced, paid }) => [invoiced, paid]));
  return (
    <>
      <HStack gap={4} align="flex-end" style={styles.chart}>
        {monthly.map((sums, index) => {
          const name = monthName(sums.month) ?? '';
          const figures = series.map(({ key, label }) => `${label} ${amt(sums[key], symbol)}`);
          return (
            <View
              key={index}
              accessible
              role="img"
              aria-label={`${name}: ${figures.join(', ')}`}
              style={styles.column}
            >
              <HStack gap={2} align="flex-end" style={styles.bars}>
                {series.map(({ key, backgroundColor }) => (
                  <View
                    key={key}
                    style={[
                      styles.bar,
                      { backgroundColor, height: `${Math.max(2, (sums[key] / scale) * 100)}%` },
                    ]}
                  />
                ))}
              </HStack>
              <Text tone="sub" translate={false} style={styles.month}>
                {name.charAt(0)}
              </Text>
            </View>
          );
        })}
      </HStack>
      <HStack gap={16} justify="center">
        {series.map(({ key, label, backgroundColor }) => (
          <HStack key={key} gap={6}>
            <View style={[styles.swatch, { backgroundColor }]} />
            <Text variant="caption" tone="sub">
              {label}
            </Text>
          </HStack>
        ))}
      </HStack>
    </>
  );
}

const styles = StyleSheet.create({
  chart: { minHeight: 130, marginBottom: 10 },
  column: { flex: 1, alignItems: 'center', gap: 4 },
  bars: { height: 110 },
  bar: { width: 6, borderRadius: 3 },
  month: { fontSize: 9.5, lineHeight: 13 },
  swatch: { width: 9, height: 9, borderRadius: 2 },
});
