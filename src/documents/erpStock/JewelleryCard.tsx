/*
 * Lays out one stock row as a card with its photo, reference, money figures, customer, badges,
 * field grid and optional footer. The user's access and the hide props are combined first, and the
 * headline, the grid and the profit line all follow those two results. The window's width then
 * decides whether the body goes beside the photo or under it. Pressing the card, toggling its
 * selection and opening its details are separate callbacks, and the parent holds the selection.
 */
import { memo, type ReactNode } from 'react';
import { Pressable, StyleSheet, useWindowDimensions } from 'react-native';

import { usePriceAccess } from '@/context/staff/erpAccess';
import { firstText } from '@/net/reading';
import { tint, type ErpPalette } from '@/theme/erpPalette';
import { useErpPalette, useErpStyles } from '@/theme/erpStyles';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { StatusBadge, StockBadge, type StatusBadgeProps } from './badges';
import { CardPhoto } from './CardPhoto';
import { GpLine } from './pricing/GpLine';
import { costTxt, dec, grp } from './pricing/numbers';
import { generalPriceTxt, headlinePrice, itemCostOf, type ErpStockRow } from './pricing/prices';
import { useMyPricingReady } from './pricing/useMyPricingReady';

/**
 * The card is memoised on a shallow comparison of these, so a `footer` element, `statusBadge`
 * object or callback made anew by the parent renders it again.
 */
interface JewelleryCardProps {
  item: ErpStockRow;
  /**
   * Without it the card is a plain view that does not react to touch.
   */
  onPress?: () => unknown;
  /** These hide more than the user's access does; they never show more. */
  hidePrice?: boolean;
  /**
   * Takes away the cost, the "Back %" field and the profit line together.
   */
  hideCost?: boolean;
  /** In place of the item's own photo. */
  imageUri?: string;
  /**
   * Laid out in a row with its parts pushed to both ends, so pass a fragment rather than one
   * wrapping view.
   */
  footer?: ReactNode;
  /** Makes the footer a button. */
  onDetails?: () => unknown;
  /**
   * The default 'Name' shows the customer alone; another label, such as 'Buyer', is put in front
   * as "Buyer: …".
   */
  customerLabel?: string;
  statusBadge?: StatusBadgeProps;
  selectable?: boolean;
  selected?: boolean;
  /**
   * Called by the photo, its check box and the headline, while the rest of the card still calls
   * `onPress`.
   */
  onToggle?: () => void;
  /** Shows the row's `price` without the user's price rule. */
  rawPrice?: boolean;
  /**
   * Handed to both the headline price and the "General Price" field, so the two follow the same
   * setting.
   */
  noMultiplier?: boolean;
  /** The net price whose profit is shown. */
  gpNet?: number | string | null;
}

/**
 * In layout points, and inclusive: at 620 the card has a 160-point photo and three columns, at 619
 * a 112-point photo and two.
 */
const WIDE_WINDOW = 620;
/**
 * Widens the touch area of a low row by 6 points above and below without moving the layout.
 */
const TALLER = { top: 6, bottom: 6 };

/** One stock item in a staff list. */
export const JewelleryCard = memo(function JewelleryCard({
  item,
  onPress,
  hidePrice = false,
  hideCost = false,
  imageUri,
  footer,
  onDetails,
  customerLabel = 'Name',
  statusBadge,
  selectable = false,
  selected = false,
  onToggle,
  rawPrice = false,
  noMultiplier = false,
  gpNet = null,
}: JewelleryCardProps) {
  const { sub } = useErpPalette();
  const styles = useErpStyles(makeStyles);
  const isWide = useWindowDimensions().width >= WIDE_WINDOW;
  const access = usePriceAccess();
  const pricing = useMyPricingReady();
  // Access and the prop are joined with "and", so `hidePrice={false}` cannot reveal a price to a
  // user without the right.
  const showPrice = access.gp && !hidePrice;
  const showCost = access.cost && !hideCost;
  const customer = firstText(item, 'customer');

  // Built apart from the layout because it is placed either bare or inside a pressable that
  // toggles the selection. The reference takes the spare width, which keeps the price at the right
  // end and cuts a long reference short instead.
  const headline = (
    <HStack gap={8}>
      <Text translate={false} numberOfLines={1} style={styles.reference}>
        {firstText(item, 'item_code', 'id')}
      </Text>
      {showPrice ? (
        <Text translate={false} style={styles.price}>
          {headlinePrice(item, rawPrice, noMultiplier, pricing)}
        </Text>
      ) : null}
    </HStack>
  );

  // One element used in one of two places below. Fields the user may not see become `false` in the
  // list, and the grid drops them, so the remaining cells close up without gaps.
  const body = (
    <View style={styles.body}>
      <StockBadge item={item} compact />
      <FieldGrid
        columns={isWide ? 3 : 2}
        fields={[
          ['Category', firstText(item, 'category')],
          ['Gold Wt', dec(item.gold_wt)],
          ['Diamond Wt', dec(item.diamond_wt)],
          ['Diamond Pcs', grp(item.diamond_pcs)],
          ['Stone Wt', dec(item.stone_wt)],
          ['Stone Pcs', grp(item.stone_pcs)],
          showCost && ['Cost', costTxt(itemCostOf(item))],
          showPrice && ['General Price', generalPriceTxt(item, noMultiplier, pricing)],
          showCost && ['Back %', dec(item.back_pct)],
        ]}
      />
      {footer && onDetails ? (
        <Touchable hitSlop={TALLER} onPress={onDetails} style={styles.footer}>
          {footer}
        </Touchable>
      ) : footer ? (
        <View style={styles.footer}>{footer}</View>
      ) : null}
    </View>
  );

  // The profit line needs both rights, because a price and its profit together give the cost away.
  const content = (
    <>
      <HStack gap={12} align="flex-start">
        <CardPhoto
          item={item}
          imageUri={imageUri}
          selectable={selectable}
          selected={selected}
          onToggle={onToggle}
          size={isWide ? 160 : 112}
        />
        <View style={styles.head}>
          {selectable ? (
            <Pressable accessible={false} tabIndex={-1} hitSlop={TALLER} onPress={onToggle}>
              {headline}
            </Pressable>
          ) : (
            headline
          )}
          {customer ? (
            <HStack gap={4}>
              <Icon name="person-outline" size={12} color={sub} />
              <Text translate={false} numberOfLines={1} style={styles.customer}>
                {customerLabel === 'Name' ? customer : `${customerLabel}: ${customer}`}
              </Text>
            </HStack>
          ) : null}
          {statusBadge ? <StatusBadge {...statusBadge} /> : null}
          <GpLine show={showPrice && showCost} net={gpNet} cost={item.cost} />
          {isWide ? body : null}
        </View>
      </HStack>
      {isWide ? null : body}
    </>
  );

  // `selected` is ignored outside selection mode, and a false entry in a style array adds nothing.
  const style = [styles.card, selectable && selected && styles.selected];
  return onPress ? (
    // No button role: the card may hold buttons of its own, and those can't nest.
    <Touchable accessibilityRole="none" activeOpacity={0.85} onPress={onPress} style={style}>
      {content}
    </Touchable>
  ) : (
    <View style={style}>{content}</View>
  );
});

/**
 * The label is also the React key, so it must be unique within one grid.
 */
type GridField = [label: string, value: string] | false;

/**
 * Cell widths are rounded down so that a row still fits: three columns give 33% each, 99% in all,
 * whereas 34% would make 102% and wrap the third cell. An empty value shows a dash, so a missing
 * figure keeps its cell.
 */
function FieldGrid({ fields, columns }: { fields: GridField[]; columns: number }) {
  const styles = useErpStyles(makeStyles);
  return (
    <View style={styles.separated}>
      <HStack wrap style={styles.grid}>
        {fields
          .filter((field) => field !== false)
          .map(([label, value]) => (
            <HStack
              key={label}
              gap={6}
              style={[styles.cell, { width: `${Math.floor(100 / columns)}%` }]}
            >
              <Text numberOfLines={1} style={styles.label}>
                {label}
              </Text>
              <Text translate={false} numberOfLines={1} style={styles.value}>
                {value || '—'}
              </Text>
            </HStack>
          ))}
      </HStack>
    </View>
  );
}

/**
 * Some numbers here depend on each other. Padding and border add up to 13 in both states, 12 + 1
 * and 11.5 + 1.5. The grid's margin of -7 cancels the cells' side padding of 7, which lines the
 * outer cells up with the card's other content; change them together.
 */
function makeStyles(erp: ErpPalette) {
  const separator = { borderTopWidth: 1, borderTopColor: erp.line };
  return StyleSheet.create({
    card: {
      gap: 10,
      padding: 12,
      borderRadius: 16,
      borderWidth: 1,
      borderColor: erp.line,
      backgroundColor: erp.card,
      boxShadow: '0 1px 4px rgba(0,0,0,0.06)',
    },
    // The padding gives way to the thicker border, so that selecting moves nothing.
    selected: {
      padding: 11.5,
      borderWidth: 1.5,
      borderColor: erp.teal,
      backgroundColor: tint(erp.teal, 0.07, erp.surface),
    },
    head: { flex: 1, minWidth: 0, gap: 7 },
    reference: { flex: 1, color: erp.ink, fontSize: 15, fontWeight: '800' },
    price: { color: erp.teal, fontSize: 15, fontWeight: '800' },
    customer: { flex: 1, color: erp.sub, fontSize: 12 },
    body: { gap: 8 },
    separated: { ...separator, paddingTop: 5 },
    grid: { marginHorizontal: -7 },
    cell: { paddingHorizontal: 7, paddingVertical: 4 },
    label: {
      flexShrink: 1,
      color: erp.sub,
      fontSize: 9.5,
      fontWeight: '600',
      textTransform: 'uppercase',
    },
    value: {
      flexGrow: 1,
      maxWidth: '60%',
      marginLeft: 'auto',
      color: erp.ink,
      fontSize: 12,
      fontWeight: '700',
      textAlign: 'right',
    },
    footer: {
      ...separator,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingTop: 10,
    },
  });
}
