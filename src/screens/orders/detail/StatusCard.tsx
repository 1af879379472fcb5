import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { joined } from '@/lib/text';
import { useAccent, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { StatusPill } from '@/ui/layout/StatusPill';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { OrderRecord } from '../order';
import { orderDate, STAGES, type OrderStatus } from '../status';
import { useLegible } from '../useLegible';

export function StatusCard({ order }: { order: OrderRecord }) {
  const { money } = useCurrency();
  const { status, payment, total } = order;
  const facts = [
    `${order.count ?? 0} item(s)`,
    total === null ? '' : money(total),
    orderDate(order.date),
  ];
  return (
    <Card style={styles.card}>
      <View style={[styles.circle, { backgroundColor: status.bg }]}>
        <Icon name={status.icon} size={28} color={status.fg} />
      </View>
      <Text variant="subheading" style={styles.label}>
        {status.label.toUpperCase()}
      </Text>
      <Text variant="small" tone="sub" translate={false} style={styles.center}>
        {joined(...facts)}
      </Text>
      {payment ? (
        <StatusPill
          text={`Payment: ${payment.label}`}
          bg={payment.bg}
          fg={payment.fg}
          style={styles.payment}
        />
      ) : null}
      {status.cancelled ? null : <StageStepper status={status} />}
      {status.next ? (
        <Text variant="caption" tone="sub">{`Next up · ${status.next.label}`}</Text>
      ) : null}
    </Card>
  );
}

function StageStepper({ status }: { status: OrderStatus }) {
  const accent = useAccent();
  const { card } = useTheme();
  const color = useLegible()(status.fg);
  const linkTo = (stage: number) => {
    if (stage === 0 || stage === STAGES.length) return null;
    return { backgroundColor: stage <= status.stage ? color : accent.a(0.18) };
  };
  return (
    <HStack align="flex-start" style={styles.stepper}>
      {STAGES.map(({ key, icon, short }, stage) => {
        const isReached = stage <= status.stage;
        const isCurrent = stage === status.stage;
        const paint = isReached
          ? { borderColor: color, backgroundColor: color }
          : { borderColor: accent.a(0.35) };
        return (
          <View key={key} style={styles.step}>
            <HStack>
              <View style={[styles.link, linkTo(stage)]} />
              <View style={[styles.dot, paint, isCurrent && styles.currentDot]}>
                <Icon name={icon} size={12} color={isReached ? card : accent.a(0.55)} />
              </View>
              <View style={[styles.link, linkTo(stage + 1)]} />
            </HStack>
            <Text
              tone="sub"
              numberOfLines={2}
              maxFontSizeMultiplier={1.15}
              style={[styles.name, isCurrent && { color, fontWeight: '700' }]}
            >
              {short}
            </Text>
          </View>
        );
      })}
    </HStack>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 8, paddingVertical: 18 },
  circle: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
  },
  label: { textAlign: 'center', letterSpacing: 0.8 },
  center: { textAlign: 'center' },
  payment: { alignSelf: 'center' },
  stepper: { alignSelf: 'stretch', marginTop: 10 },
  step: { flex: 1, gap: 7 },
  link: { flex: 1, height: 2 },
  dot: {
    zIndex: 1,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 11,
  },
  currentDot: { transform: [{ scale: 1.18 }] },
  name: { fontSize: 10, lineHeight: 14, textAlign: 'center' },
});
