/*
 * Shows the name and description of a list, its totals and the actions that concern the list as a
 * whole. The totals are worked out from the loaded lines on each render, so they follow every
 * change of quantity or removal once the lines are updated. The switches decide which totals and
 * actions appear, and the actions themselves belong to the `shown` list object, apart from the
 * move to the cart.
 */
import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { Fill, HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Text } from '@/ui/Text';

import { Act } from './Act';
import { useSwitches } from './switches';
import { moveToCart, type ShownList } from './useShownList';
import { totalQty, totalValue } from './wishlist';

export function ListHead({ shown }: { shown: ShownList }) {
  const styles = useStyles(makeStyles);
  const { faint } = useTheme();
  const { money } = useCurrency();
  // `prices` does two jobs: it shows the total value and is also passed to the PDF export, so that
  // a shop that hides prices on the screen can hide them in the file as well.
  const on = useSwitches();
  const { list, lines } = shown;
  // A zero total is shown as an amount only for an empty list. With lines present it becomes a
  // dash, since "0" would read as if the pieces were free.
  const total = totalValue(lines);
  return (
    <Card style={styles.card}>
      <HStack wrap gap={12} align="flex-start">
        <Fill textWidth={120} gap={2}>
          <HStack gap={6}>
            <Text
              variant="title"
              accessibilityRole="header"
              aria-level={2}
              translate={false}
              style={styles.name}
            >
              {list.name}
            </Text>
            <Icon name="pencil" size={13} color={faint} />
          </HStack>
          {list.description ? (
            <Text variant="small" tone="sub" translate={false}>
              {list.description}
            </Text>
          ) : null}
        </Fill>
        {on.clear ? (
          <Act
            danger
            icon="trash-outline"
            label="Clear"
            onPress={shown.clear}
            style={styles.clear}
          />
        ) : null}
      </HStack>
      {on.summary ? (
        <HStack wrap gap={8} align="stretch">
          <SumCard icon="diamond-outline" value={lines.length} label="Items" />
          <SumCard icon="layers-outline" value={totalQty(lines)} label="Total Qty" />
          {on.prices ? (
            <SumCard
              big
              icon="wallet-outline"
              value={total || !lines.length ? money(total) : '—'}
              label="Total Value"
            />
          ) : null}
        </HStack>
      ) : null}
      <HStack wrap gap={8}>
        {on.cart ? (
          <Act icon="bag-outline" label="Move to Cart" onPress={() => moveToCart(lines)} />
        ) : null}
        {on.share ? <Act icon="share-social-outline" label="Share" onPress={shown.share} /> : null}
        {on.exportPdf ? (
          <Act
            icon="download-outline"
            label="Export PDF"
            onPress={() => shown.exportPdf(on.prices)}
          />
        ) : null}
        {on.clear ? (
          <Act danger icon="trash-outline" label="Clear All" onPress={shown.clear} />
        ) : null}
      </HStack>
    </Card>
  );
}

interface SumCardProps {
  icon: IconName;
  /**
   * Counts come as plain numbers, while the amount arrives as text, already formatted with its
   * currency.
   */
  value: string | number;
  label: string;
  /** Wider, for an amount. */
  big?: boolean;
}

/**
 * The big variant asks for a text width of 90 instead of 60 and grows 1.4 times as fast as the
 * style's base, to leave room for a long amount. It is also the only one announced by screen
 * readers on a change, so that one edit doesn't set off several messages.
 */
function SumCard({ icon, value, label, big }: SumCardProps) {
  const styles = useStyles(makeStyles);
  return (
    <Fill
      aria-live={big ? 'polite' : undefined}
      textWidth={big ? 90 : 60}
      gap={3}
      style={[styles.sum, big && styles.bigSum]}
    >
      <IconTile round name={icon} size={30} />
      <Text variant="subheading" tone={big ? 'primary' : 'ink'} numberOfLines={1} translate={false}>
        {value}
      </Text>
      <Text variant="overline" tone="sub" style={styles.sumLabel}>
        {label}
      </Text>
    </Fill>
  );
}

/**
 * `clear` cancels the stretching that `Act` has by default; otherwise the button would compete
 * with the list's name for the width of the row.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { gap: t.spacing.md },
    name: { flexShrink: 1 },
    clear: { flexGrow: 0, paddingHorizontal: 12 },
    sum: {
      alignItems: 'center',
      paddingVertical: 10,
      paddingHorizontal: 4,
      borderRadius: t.radii.md,
      backgroundColor: t.fill,
    },
    bigSum: { flexGrow: 1.4 },
    sumLabel: { fontSize: 10, textAlign: 'center' },
  });
