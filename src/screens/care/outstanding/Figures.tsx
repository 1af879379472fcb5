import { StyleSheet } from 'react-native';

import { useAccent, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { useTextScale } from '@/ui/displayPrefs';
import { ProgressBar } from '@/ui/feedback/ProgressBar';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import {
  AGE_BUCKET_ROWS,
  amountText,
  type AgeBuckets,
  type balanceOf,
  type OutstandingReport,
} from './report';
import { OVERDUE, SETTLED } from '../tints';

export function Hero({ symbol, total, remark }: ReturnType<typeof balanceOf>) {
  const theme = useTheme();
  const { deep } = useAccent();
  const accent = theme.dark ? theme.primary : deep;
  const color = total === null ? theme.sub : legible(total > 0 ? accent : SETTLED, theme.card);
  return (
    <Card style={styles.hero}>
      <Text variant="overline" tone="sub">
        Total outstanding
      </Text>
      <Text
        variant="title"
        translate={false}
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.total, { color }]}
      >
        {total === null ? '—' : amountText(symbol, total)}
      </Text>
      <Text variant="small" tone="sub" style={styles.remark}>
        {remark}
      </Text>
    </Card>
  );
}

export function KpiRow({
  totals,
  symbol,
}: {
  totals: OutstandingReport['totals'];
  symbol: string;
}) {
  const { not_due_amount: notDue, overdue_amount: overdue, oldest_days: oldest } = totals;
  if (notDue === null && overdue === null) return null;
  return (
    <HStack wrap gap={8} align="stretch">
      {notDue === null ? null : (
        <Kpi label="Not due" value={amountText(symbol, notDue)} tint={SETTLED} />
      )}
      {overdue === null ? null : (
        <Kpi label="Overdue" value={amountText(symbol, overdue)} tint={OVERDUE} />
      )}
      {oldest ? <Kpi label="Oldest" value={`${oldest}d`} tint="#de8d2a" /> : null}
    </HStack>
  );
}

/** As wide as its value needs, so that no amount is cut short. */
function Kpi({ label, value, tint }: { label: string; value: string; tint: string }) {
  const theme = useTheme();
  return (
    <Card style={[styles.kpi, { borderColor: `${tint}33` }]}>
      <View style={[styles.kpiBar, { backgroundColor: tint }]} />
      <Text
        variant="body"
        weight="800"
        numberOfLines={1}
        translate={false}
        style={{ color: legible(tint, theme.card) }}
      >
        {value}
      </Text>
      <Text variant="overline" tone="sub">
        {label}
      </Text>
    </Card>
  );
}

export function AgeCard({ buckets, symbol }: { buckets: AgeBuckets; symbol: string }) {
  const scale = useTextScale();
  const bands = AGE_BUCKET_ROWS.filter(({ key }) => buckets[key] !== 0);
  if (bands.length === 0) return null;
  const largest = Math.max(1, ...Object.values(buckets));
  return (
    <Card style={styles.age}>
      <Text accessibilityRole="header" variant="subheading">
        How old it is
      </Text>
      {bands.map(({ key, label, tint }) => (
        <HStack key={key} gap={10}>
          <Text variant="caption" tone="sub" style={{ minWidth: 64 * scale }}>
            {label}
          </Text>
          <ProgressBar
            label={label}
            value={buckets[key] / largest}
            color={tint}
            height={8}
            style={styles.bar}
          />
          <Text variant="label" translate={false} style={[styles.amount, { minWidth: 80 * scale }]}>
            {amountText(symbol, buckets[key])}
          </Text>
        </HStack>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: 4, paddingVertical: 20 },
  total: { fontSize: 32, lineHeight: 42 },
  remark: { textAlign: 'center' },
  kpi: {
    flexGrow: 1,
    alignItems: 'center',
    gap: 2,
    overflow: 'hidden',
    paddingTop: 14,
    paddingHorizontal: 8,
  },
  kpiBar: { position: 'absolute', top: 0, left: 0, right: 0, height: 3 },
  age: { gap: 10 },
  bar: { flex: 1 },
  amount: { textAlign: 'right', fontVariant: ['tabular-nums'] },
});
