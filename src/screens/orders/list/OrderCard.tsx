import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { Group } from '@/ui/a11y/Group';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon, type IconName } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { StatusPill } from '@/ui/layout/StatusPill';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { ProgressRail } from './ProgressRail';
import { openInvoice } from '../invoice';
import type { OrderRecord } from '../order';
import { PieceThumb } from '../PieceThumb';
import { GREEN, orderDate } from '../status';
import { useLegible } from '../useLegible';

interface OrderCardProps {
  order: OrderRecord;
  /** The order's number, or its fallback. */
  number: string;
  /** Absent while returns are switched off. */
  onReturn?: (order: OrderRecord) => void;
}

export function OrderCard({ order, number, onReturn }: OrderCardProps) {
  const styles = useStyles(makeStyles);
  const { money } = useCurrency();
  const { deep } = useAccent();
  const legible = useLegible();
  const { status, amount, date, karat, deliveredOn } = order;
  const deliveryDate = deliveredOn || order.eta;
  const count = order.count ?? 1;
  return (
    <Group name={number}>
      <Card style={styles.card}>
        <HStack gap={12} align="flex-start">
          <PieceThumb uri={order.image} size={88} />
          <View style={styles.facts}>
            <HStack gap={8} align="baseline">
              <Text variant="subheading" translate={false} style={styles.number}>
                {number}
              </Text>
              {amount === null ? null : (
                <Text variant="subheading" translate={false}>
                  {money(amount)}
                </Text>
              )}
            </HStack>
            {date ? <Fact icon="calendar-outline" text={orderDate(date)} /> : null}
            <StatusPill text={status.label} bg={status.bg} fg={status.fg} icon={status.icon} />
            <HStack gap={8}>
              <Fact icon="diamond-outline" text={`${count} ${count === 1 ? 'Item' : 'Items'}`} />
              {karat ? <View style={styles.divider} /> : null}
              {karat ? <Fact icon="gift-outline" text={karat} /> : null}
            </HStack>
          </View>
        </HStack>
        {status.cancelled ? null : <ProgressRail status={status} />}
        {deliveryDate ? (
          <Text variant="small" style={{ color: legible(status.done ? GREEN : deep) }}>
            <Text>{status.done || deliveredOn ? 'Delivered on: ' : 'Estimated delivery: '}</Text>
            <Text weight="700" translate={false}>
              {orderDate(deliveryDate)}
            </Text>
          </Text>
        ) : null}
        <Actions order={order} onReturn={onReturn} />
      </Card>
    </Group>
  );
}

function Fact({ icon, text }: { icon: IconName; text: string }) {
  const { sub } = useTheme();
  return (
    <HStack gap={5}>
      <Icon name={icon} size={13} color={sub} />
      <Text variant="caption" tone="sub">
        {text}
      </Text>
    </HStack>
  );
}

function Actions({ order, onReturn }: Omit<OrderCardProps, 'number'>) {
  const nav = useNav();
  const { id, status } = order;
  const openDetail = () => nav?.navigate('OrderDetail', { id });
  const openRequest = onReturn && !status.cancelled ? () => onReturn(order) : undefined;
  return status.done ? (
    <HStack gap={8}>
      <ActionBtn label="View Details" primary onPress={openDetail} />
      {openRequest ? (
        <IconBtn icon="arrow-undo-outline" label="Return or exchange" onPress={openRequest} />
      ) : null}
      <IconBtn
        icon="document-text-outline"
        label="Invoice"
        onPress={() => openInvoice(id, 'Please sign in to view the invoice')}
      />
    </HStack>
  ) : (
    <HStack gap={8}>
      <ActionBtn label="Track Order" gold onPress={openDetail} />
      <ActionBtn label="Details" onPress={openDetail} />
      {openRequest ? (
        <IconBtn icon="close-circle-outline" label="Cancel order" onPress={openRequest} />
      ) : null}
    </HStack>
  );
}

interface ActionBtnProps {
  label: string;
  /** Filled, with a location icon in place of the chevron. */
  gold?: boolean;
  /** A stronger border. */
  primary?: boolean;
  onPress: () => void;
}

/** Smaller than `ActionButton`, so that three controls fit in a card. */
function ActionBtn({ label, gold, primary, onPress }: ActionBtnProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const color = gold ? theme.onPrimary : theme.primary;
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={3}
      onPress={onPress}
      style={[styles.button, primary && styles.primary, gold && styles.gold]}
    >
      {gold ? <Icon name="location-outline" size={16} color={color} /> : null}
      <Text variant="label" weight="700" style={[styles.buttonText, { color }]}>
        {label}
      </Text>
      {gold ? null : <Icon name="chevron-forward" size={14} color={color} />}
    </Touchable>
  );
}

function IconBtn(props: { icon: IconName; label: string; onPress: () => unknown }) {
  const { primary } = useTheme();
  return <IconButton {...props} variant="raised" size={44} iconSize={19} color={primary} />;
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { gap: t.spacing.md },
    facts: { flex: 1, gap: 5 },
    number: { flex: 1 },
    divider: { width: 1, height: 12, backgroundColor: t.line },
    button: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 5,
      minHeight: 42,
      paddingHorizontal: 6,
      borderWidth: t.borderWidth,
      borderRadius: 13,
      borderColor: t.line,
    },
    primary: { borderColor: t.primary },
    gold: { borderColor: t.primary, backgroundColor: t.primary },
    buttonText: { flexShrink: 1, paddingVertical: 4, textAlign: 'center' },
  });
