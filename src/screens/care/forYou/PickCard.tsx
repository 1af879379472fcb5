import { StyleSheet } from 'react-native';

import { productCode } from '@/net/piece';
import { JewelCard } from '@/screens/catalogue';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Group } from '@/ui/a11y/Group';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { PICK_ACTIONS, pickedLine, requestedLine, type ForYouItem } from './picks';
import { OVERDUE, SETTLED } from '../tints';

interface PickCardProps {
  pick: ForYouItem;
  disabled: boolean;
  /** The action that is being sent for this pick. */
  busyAction?: string;
  onAct: (action: string) => void;
}

export function PickCard(props: PickCardProps) {
  const nav = useNav();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const { pick } = props;
  const { product } = pick;
  return (
    <Card style={styles.card}>
      <HStack gap={6}>
        <Icon name="sparkles" size={14} color={theme.gold} />
        <Text variant="caption" tone="sub" weight="600" translate={!pick.from} style={styles.fill}>
          {pickedLine(pick)}
        </Text>
        {pick.opened_at ? null : (
          <View style={styles.badge}>
            <Text style={styles.badgeText}>NEW</Text>
          </View>
        )}
      </HStack>
      {pick.note ? (
        <Text variant="body" translate={false} style={styles.note}>{`“${pick.note}”`}</Text>
      ) : null}
      {product ? (
        <HStack gap={12}>
          <View style={styles.piece}>
            <JewelCard
              p={product}
              showWish={false}
              showAdd={false}
              onPress={() => nav?.navigate('Product', { id: product.id })}
            />
          </View>
          <Group name={productCode(product)} style={[styles.fill, styles.actions]}>
            <PickActions {...props} />
          </Group>
        </HStack>
      ) : (
        <Text variant="small" tone="sub">
          This piece is no longer available.
        </Text>
      )}
    </Card>
  );
}

function PickActions({ pick, disabled, busyAction, onAct }: PickCardProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  if (!pick.in_stock) {
    return (
      <Text variant="body" weight="700" style={[styles.centred, styles.soldOut]}>
        Sold out
      </Text>
    );
  }
  if (pick.action) {
    return (
      <View style={styles.requested}>
        <Icon name="checkmark-circle" size={22} color={SETTLED} />
        <Text variant="label" style={styles.centred}>
          {requestedLine(pick)}
        </Text>
      </View>
    );
  }
  return PICK_ACTIONS.map(({ key, label, icon }) => (
    <ActionButton
      key={key}
      title={label}
      icon={icon}
      color={theme.gold}
      variant={key === 'order' ? 'primary' : 'outline'}
      textColor={key === 'order' ? undefined : theme.ink}
      disabled={disabled}
      loading={key === busyAction}
      onPress={() => onAct(key)}
      style={[styles.button, key !== 'order' && styles.outlined]}
    />
  ));
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { gap: 10 },
    fill: { flex: 1, minWidth: 0 },
    badge: {
      paddingHorizontal: 8,
      paddingVertical: 2,
      borderRadius: 9,
      backgroundColor: '#e0457b',
    },
    badgeText: {
      color: '#fff',
      fontSize: 10,
      lineHeight: 14,
      fontWeight: '800',
      letterSpacing: 0.5,
    },
    note: { fontStyle: 'italic' },
    piece: { width: 150 },
    actions: { gap: 8 },
    button: { paddingHorizontal: 8, gap: 6 },
    outlined: { borderColor: `${t.gold}66` },
    centred: { textAlign: 'center' },
    soldOut: { color: legible(OVERDUE, t.card) },
    requested: {
      alignItems: 'center',
      gap: 6,
      padding: 12,
      borderWidth: 1,
      borderRadius: 14,
      borderColor: `${t.gold}55`,
    },
  });
