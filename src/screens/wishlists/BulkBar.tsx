/*
 * Floats a bar over a list with the number of marked lines and the actions for all of them at
 * once. The switches decide which actions appear, but deleting is always offered. Cart and delete
 * are handed to the parent, which owns the marks, while the two sales documents are opened from
 * here with the lines converted to document items.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { useReserveFabCorner } from '@/ui/layout/fabCorner';
import { HStack } from '@/ui/layout/HStack';
import { useBottomPadding } from '@/ui/layout/insets';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';

import { useWarningRed } from './Act';
import { useSwitches } from './switches';
import { docItems, type WishlistItem } from './wishlist';

interface BulkBarProps {
  lines: readonly WishlistItem[];
  onMoveToCart: () => void;
  /**
   * Returns a promise, which the button gets from its press handler, so it can follow the deletion
   * to its end.
   */
  onDelete: () => Promise<void>;
}

/** The height that the bar takes up, with its margin. */
export const BULK_BAR_SPACE = 70;

/** Actions for the marked lines. */
export function BulkBar({ lines, onMoveToCart, onDelete }: BulkBarProps) {
  const nav = useNav();
  const styles = useStyles(makeStyles);
  const red = useWarningRed();
  const on = useSwitches();
  // The 12 matches the side insets of the bar, so it floats at the same distance from the padded
  // bottom edge.
  const bottom = useBottomPadding() + 12;
  useReserveFabCorner();
  // Both documents share one builder screen and differ only in `type`. Without a navigator the
  // press does nothing.
  const build = (type: 'quotation' | 'po') =>
    nav?.navigate('SalesDocBuilder', { type, items: docItems(lines) });
  return (
    <HStack style={[styles.bar, { bottom }]}>
      <Text aria-live="polite" variant="body" weight="700" style={styles.count}>
        {`${lines.length} selected`}
      </Text>
      {on.cart ? (
        <IconButton icon="bag-outline" label="Move selected to cart" onPress={onMoveToCart} />
      ) : null}
      {on.quotation ? (
        <IconButton icon="reader-outline" label="Quotation" onPress={() => build('quotation')} />
      ) : null}
      {on.purchaseOrder ? (
        <IconButton
          icon="document-text-outline"
          label="Purchase order"
          onPress={() => build('po')}
        />
      ) : null}
      <IconButton icon="trash-outline" label="Delete selected" color={red} onPress={onDelete} />
    </HStack>
  );
}

/**
 * The count takes the free width, which pushes the buttons to the right edge.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    bar: {
      position: 'absolute',
      left: 12,
      right: 12,
      padding: 6,
      paddingLeft: t.spacing.lg,
      borderRadius: t.radii.lg,
      borderWidth: t.borderWidth,
      borderColor: alpha(t.primary, t.dark ? 0.5 : 0.25),
      backgroundColor: t.surface,
      boxShadow: t.dark ? '0 8px 28px rgba(0,0,0,0.6)' : '0 8px 28px rgba(20,16,8,0.18)',
    },
    count: { flex: 1 },
  });
