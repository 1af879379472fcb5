import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { AmountRow } from '@/ui/layout/AmountRow';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { itemsTotal, type OrderRecord } from '../order';
import { PieceThumb } from '../PieceThumb';
import { GREEN, orderDate } from '../status';
import { useLegible } from '../useLegible';

interface Props {
  order: OrderRecord;
}

export function TrackingCard({ order: { tracking } }: Props) {
  const styles = useStyles(makeStyles);
  if (!tracking.length) return null;
  return (
    <Card>
      <SectionTitle title="Tracking" style={styles.title} />
      {tracking.map(({ status, notes, at }, index) => {
        const isLast = index === tracking.length - 1;
        return (
          <HStack key={index} gap={12} align="stretch">
            <View style={styles.timeline}>
              <View style={[styles.dot, { backgroundColor: status.fg, borderColor: status.bg }]} />
              {isLast ? null : <View style={styles.thread} />}
            </View>
            <View style={[styles.texts, !isLast && styles.entry]}>
              <Text variant="body" weight="700" style={styles.capitalized}>
                {status.label}
              </Text>
              {notes ? (
                <Text variant="small" tone="sub" translate={false}>
                  {notes}
                </Text>
              ) : null}
              <Text variant="caption" tone="primary" translate={false}>
                {orderDate(at, true)}
              </Text>
            </View>
          </HStack>
        );
      })}
    </Card>
  );
}

export function ItemsCard({ order: { lines } }: Props) {
  const styles = useStyles(makeStyles);
  const { money } = useCurrency();
  return (
    <Card style={styles.items}>
      <SectionTitle title="Items" />
      {lines.map(({ name, code, qty, price, thumbnail }, index) => (
        <HStack key={index} gap={12} style={[styles.line, index > 0 && styles.divided]}>
          <PieceThumb uri={thumbnail} size={52} />
          <View style={styles.texts}>
            <Text variant="body" weight="600" numberOfLines={2} translate={false}>
              {name}
            </Text>
            <Text variant="caption" tone="sub" translate={false}>
              {[code, qty && `Qty ${qty}`].filter(Boolean).join('  ·  ')}
            </Text>
          </View>
          {price > 0 ? (
            <Text variant="label" weight="700" translate={false}>
              {money(price)}
            </Text>
          ) : null}
        </HStack>
      ))}
    </Card>
  );
}

export function SummaryCard({ order }: Props) {
  const { money } = useCurrency();
  const { deep } = useAccent();
  const legible = useLegible();
  const { emi, gstRate } = order;
  const known = (amount: number | null) => (amount === null ? null : money(amount));
  const charge = (amount: number) => ({ value: amount > 0 ? money(amount) : null });
  const saving = (amount: number) => ({
    value: amount > 0 ? `- ${money(amount)}` : null,
    color: legible(GREEN),
  });
  return (
    <Card>
      <SectionTitle title="Summary" />
      <AmountRow label="Items total" value={known(itemsTotal(order))} />
      <AmountRow label="Discount" {...saving(order.discount)} />
      <AmountRow label="Shipping" {...charge(order.shipping)} />
      <AmountRow label={`GST ${gstRate ? `${gstRate}%` : ''}`} {...charge(order.gst)} />
      <AmountRow label="Points redeemed" {...saving(order.points)} />
      <AmountRow label="Gift card" {...saving(order.giftCard)} />
      <AmountRow strong label="Total" value={known(order.total)} color={legible(deep)} />
      {emi.monthly ? (
        <Text variant="caption" tone="sub" translate={false}>
          {`EMI: ${money(emi.monthly)}/mo × ${emi.tenure} (${emi.bank})`}
        </Text>
      ) : null}
    </Card>
  );
}

export function DeliveryCard({ order: { delivery } }: Props) {
  const styles = useStyles(makeStyles);
  const { sub } = useTheme();
  if (!delivery) return null;
  return (
    <Card style={styles.address}>
      <SectionTitle title="Delivery Address" />
      <Text variant="body" weight="700" translate={false}>
        {delivery.name}
      </Text>
      <Text variant="small" tone="sub" translate={false}>
        {delivery.address}
      </Text>
      {delivery.phone ? (
        <HStack gap={6}>
          <Icon name="call-outline" size={14} color={sub} />
          <Text variant="small" tone="sub" translate={false}>
            {delivery.phone}
          </Text>
        </HStack>
      ) : null}
    </Card>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    title: { marginBottom: 6 },
    timeline: { alignItems: 'center', paddingTop: 3 },
    dot: { width: 14, height: 14, borderWidth: 3, borderRadius: 7 },
    thread: { flex: 1, width: 1.5, marginTop: 3, backgroundColor: t.line },
    texts: { flex: 1, gap: 2 },
    entry: { paddingBottom: 14 },
    capitalized: { textTransform: 'capitalize' },
    items: { paddingBottom: 4 },
    line: { paddingVertical: 8 },
    divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: t.line },
    address: { gap: 4 },
  });
