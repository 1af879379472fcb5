import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Icon, type IconName } from '@/ui/Icon';
import { AmountRow } from '@/ui/layout/AmountRow';
import { Card } from '@/ui/layout/Card';
import { Fill, HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { PurchaseRecord } from './purchases';
import { amountText, dayText, isPending, type OutstandingBill } from './report';
import { OVERDUE, SETTLED } from '../tints';

interface BillProps {
  bill: OutstandingBill;
  symbol: string;
  open: boolean;
  onPress: () => void;
}

function billLine(bill: OutstandingBill) {
  if (isPending(bill)) {
    const late = bill.is_overdue ? ` · ${bill.days_past_due} days late` : '';
    return `Due ${dayText(bill.due_date)}${late}`;
  }
  const settled = bill.settled_on ? `Settled ${dayText(bill.settled_on)}` : 'Settled';
  return `${settled} · Bill ${dayText(bill.voucher_date)}`;
}

export function Bill({ bill, symbol, open, onPress }: BillProps) {
  const theme = useTheme();
  const paid = !isPending(bill);
  const overdue = !paid && bill.is_overdue;
  const tint = paid ? SETTLED : overdue ? OVERDUE : undefined;
  const amount = (value: number) => amountText(symbol, value);
  return (
    <Card
      style={[styles.card, { borderColor: overdue ? `${OVERDUE}40` : alpha(theme.primary, 0.18) }]}
    >
      <Touchable accessibilityState={{ expanded: open }} onPress={onPress}>
        <Row
          icon={paid ? 'checkmark-circle-outline' : 'receipt-outline'}
          tint={tint}
          title={bill.number}
          sub={billLine(bill)}
        >
          <Text
            variant="label"
            weight="700"
            translate={false}
            style={tint && { color: legible(tint, theme.card) }}
          >
            {amount(paid ? bill.bill_amount : bill.outstanding_amount)}
          </Text>
          <Icon name={open ? 'chevron-up' : 'chevron-down'} size={16} color={theme.sub} />
        </Row>
      </Touchable>
      {open ? (
        <View style={[styles.details, { borderColor: theme.line }]}>
          <AmountRow label="Bill date" value={dayText(bill.voucher_date)} />
          <AmountRow label="Due date" value={dayText(bill.due_date)} />
          <AmountRow label="Bill amount" value={amount(bill.bill_amount)} />
          {bill.settled_amount > 0 ? (
            <AmountRow
              label="Settled"
              value={amount(bill.settled_amount)}
              color={legible(SETTLED, theme.card)}
            />
          ) : null}
          {paid ? null : (
            <AmountRow strong label="Still due" value={amount(bill.outstanding_amount)} />
          )}
        </View>
      ) : null}
    </Card>
  );
}

export function Buy({ purchase, symbol }: { purchase: PurchaseRecord; symbol: string }) {
  const { title, date, description, amount, quantity } = purchase;
  return (
    <Card style={styles.card}>
      <Row
        icon="bag-handle-outline"
        title={title}
        sub={[dayText(date), description].filter(Boolean).join('  ·  ')}
      >
        <Text variant="label" weight="700" translate={false}>
          {amountText(symbol, amount)}
        </Text>
        {quantity ? (
          <Text variant="caption" tone="sub">
            {quantity}
          </Text>
        ) : null}
      </Row>
    </Card>
  );
}

interface RowProps {
  icon: IconName;
  tint?: string;
  title: string;
  sub: string;
  children: ReactNode;
}

function Row({ icon, tint, title, sub, children }: RowProps) {
  const { primary } = useTheme();
  const color = tint ?? primary;
  return (
    <HStack wrap gap={10} style={styles.row}>
      <View style={[styles.tile, { backgroundColor: alpha(color, 0.12) }]}>
        <Icon name={icon} size={18} color={color} />
      </View>
      <Fill>
        <Text variant="body" weight="700" numberOfLines={1} translate={false}>
          {title}
        </Text>
        <Text variant="caption" tone="sub" translate={false}>
          {sub}
        </Text>
      </Fill>
      <View style={styles.end}>{children}</View>
    </HStack>
  );
}

const styles = StyleSheet.create({
  card: { padding: 0 },
  row: { padding: 12 },
  tile: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 11 },
  end: { marginLeft: 'auto', alignItems: 'flex-end', gap: 2 },
  details: { marginHorizontal: 12, paddingVertical: 6, borderTopWidth: 1 },
});
