/*
 * Renders a preview section that puts the first three stock rows through the stock cards, photos,
 * badges and dialogs in various states. The rows come in as a prop, and a half-price copy of them
 * feeds the profit figures and the below-cost prompt. Missing rows become empty objects, so the
 * section still renders with fewer than three. Dialog answers end up in a toast, and the one piece
 * of state held here is the tick on the selectable card.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { usePriceAccess } from '@/context/staff/erpAccess';
import { StatusBadge, StockBadge } from '@/documents/erpStock/badges';
import { askDelete, confirmBelowCost } from '@/documents/erpStock/dialogs';
import { SoldOnFooter, ViewDetailsFooter } from '@/documents/erpStock/footers';
import { JewelleryCard } from '@/documents/erpStock/JewelleryCard';
import { StockGallery } from '@/documents/erpStock/photos/StockGallery';
import { RowThumb } from '@/documents/erpStock/photos/StockPhoto';
import { stockIdOf } from '@/documents/erpStock/photos/urls';
import { GpTotal } from '@/documents/erpStock/pricing/GpLine';
import type { ErpStockRow } from '@/documents/erpStock/pricing/prices';
import { asNumber, firstText } from '@/net/reading';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Group, State } from '@/ui/dev/Group';
import { HStack } from '@/ui/layout/HStack';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

/**
 * Turns the boolean that a dialog's promise resolves to into a toast, so that either answer can be
 * seen.
 */
const report = (isConfirmed: boolean) => showToast(isConfirmed ? 'Confirmed' : 'Cancelled');

export function StockSection({ rows }: { rows: ErpStockRow[] }) {
  // The defaults cover a short or empty list: with two rows, third is {} and its card shows just
  // the overrides given below.
  const [first = {}, second = {}, third = {}] = rows;
  const [selected, setSelected] = useState(true);
  // The total needs both gp and cost access to show, while the below-cost prompt receives cost
  // access alone.
  const access = usePriceAccess();
  // Keeps the order and length of rows, so halfPrice[2] belongs to third and is undefined when
  // there are fewer rows. A price of 1000 gives a net of 500; the price itself stays as it was.
  const halfPrice = rows.map((row) => ({ ...row, net: asNumber(row.price) / 2 }));
  return (
    <>
      <View style={styles.fullWidth}>
        <Group title="Stock cards">
          <JewelleryCard
            item={first}
            gpNet={asNumber(first.price)}
            footer={<ViewDetailsFooter />}
            onDetails={() => showToast('Details')}
          />
          <JewelleryCard
            item={{ ...second, customer: 'Mehta Jewellers' }}
            statusBadge={{ label: 'On approval', color: 'orange' }}
            selectable
            selected={selected}
            onToggle={() => setSelected(!selected)}
          />
          <JewelleryCard
            item={{ ...third, customer: 'Bellandi', closing_qty: 0 }}
            customerLabel="Sold to"
            statusBadge={{ label: 'Sold' }}
            gpNet={halfPrice[2]?.net}
            footer={<SoldOnFooter date="05 Sep 2026" showViewDetails />}
            onPress={() => showToast('Card')}
          />
          <JewelleryCard item={{ item_code: 'NO-PHOTO' }} hideCost />
        </Group>
      </View>
      <Group title="Photos">
        <StockGallery stockId={stockIdOf(first)} style={styles.gallery} />
        <State name="Row thumbnails: by stock id, by code, none">
          <HStack>
            <RowThumb stockId={stockIdOf(second)} />
            <RowThumb code={firstText(third, 'item_code')} />
            <RowThumb code="NO-PHOTO" />
            <Text variant="body">The row’s text</Text>
          </HStack>
        </State>
      </Group>
      <Group title="Badges and dialogs">
        <HStack gap={8} wrap>
          <StockBadge qty={3} />
          <StockBadge qty={0} />
          <StatusBadge label="Returned" color="gray" />
        </HStack>
        <GpTotal show={access.gp && access.cost} lines={[...halfPrice, { net: 500 }]} />
        <ActionButton
          variant="outline"
          title="Sell at half price"
          onPress={() => void confirmBelowCost(access.cost, halfPrice).then(report)}
        />
        <ActionButton
          variant="outline"
          title="Ask before deleting"
          onPress={() => void askDelete('this draft').then(report)}
        />
      </Group>
    </>
  );
}

const styles = StyleSheet.create({
  fullWidth: { width: '100%', flexDirection: 'row' },
  gallery: { height: 260, borderRadius: 12 },
});
