/*
 * Decides whether an item counts as in stock and draws the small pills for stock and status. The
 * stock pill reads the item's quantity by the same rule as `isInStock`, unless the caller passes a
 * quantity of its own. The status pill takes its text and colour name from the caller.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { asNumber, type Fields } from '@/net/reading';
import { useErpPalette } from '@/theme/erpStyles';
import { legible } from '@/theme/readableOn';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

/** The first quantity field that is present decides, even if it is 0. */
export const qtyOf = (item?: Fields | null): number =>
  asNumber(item?.closing_qty ?? item?.stockQty ?? item?.stock_qty);

/**
 * `{ closing_qty: 0, stockQty: 5 }` is out of stock, because the zero is present and ends the
 * search; a null `closing_qty` would give way to the 5.
 */
export const isInStock = (item?: Fields | null) => qtyOf(item) > 0;

const IN_STOCK = { backgroundColor: '#e8f7ee', borderColor: '#9bd8b4', color: '#15803d' };
const OUT_OF_STOCK = { backgroundColor: '#fdecec', borderColor: '#f3b4b4', color: '#dc2626' };

interface StockBadgeProps {
  item?: Fields | null;
  /** In place of the item's quantity. */
  qty?: unknown;
  /**
   * Smaller, and without the count.
   */
  compact?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function StockBadge({ item, qty, compact = false, style }: StockBadgeProps) {
  // Only null and undefined fall back to the item, so a `qty` of 0 shows as out of stock whatever
  // the item holds.
  const quantity = qty == null ? qtyOf(item) : asNumber(qty);
  const { color, ...pill } = quantity > 0 ? IN_STOCK : OUT_OF_STOCK;
  // The full-size pill adds the count from 2 upwards: 3 gives "In stock · 3", 1 just "In stock".
  const label = quantity > 0 ? 'In stock' : 'Out of stock';
  return (
    <HStack gap={5} style={[styles.pill, styles.bordered, compact && styles.compact, pill, style]}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <Text style={[styles.label, { color, fontSize: compact ? 9.5 : 10.5 }]}>
        {!compact && quantity > 1 ? `${label} · ${quantity}` : label}
      </Text>
    </HStack>
  );
}

export interface StatusBadgeProps {
  label: string;
  /** "green", "orange" or "gray"; any other is gray. */
  color?: string;
}

export function StatusBadge({ label, color = 'green' }: StatusBadgeProps) {
  const erp = useErpPalette();
  // The pill's background appends `18` to `fill` as hex opacity, about 9%, so each fill,
  // `erp.teal` included, has to be a six-digit hex colour.
  const [fill, shade] =
    color === 'green'
      ? ['#16a34a', '#15803d']
      : color === 'orange'
        ? [erp.teal, erp.tealDeep]
        : ['#64748b', '#475569'];
  const ink = erp.dark ? legible(shade, erp.card) : shade;
  return (
    <HStack gap={4} style={[styles.pill, { backgroundColor: `${fill}18` }]}>
      <Icon name="checkmark-circle" size={11} color={ink} />
      <Text style={[styles.label, { color: ink }]}>{label}</Text>
    </HStack>
  );
}

const styles = StyleSheet.create({
  pill: { alignSelf: 'flex-start', paddingHorizontal: 8, paddingVertical: 3, borderRadius: 99 },
  bordered: { borderWidth: 1 },
  compact: { paddingHorizontal: 7, paddingVertical: 2 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  label: { fontSize: 10, fontWeight: '800' },
});
