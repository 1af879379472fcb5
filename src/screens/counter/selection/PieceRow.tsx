import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { useStoreSlice } from '@/lib/store';
import { copiesOf } from '@/screens/staffPieces';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { CounterItem } from './selectionStore';
import { useCounter, useIsRegister } from '../counter';
import { breakdownOf, priceOf } from '../pricing/prices';
import { rateOf, symbolOf } from '../pricing/pricingStore';
import { useAmountText } from '../pricing/useTotals';

const PHOTO = 56;

const codeTags = ({ design, item_code, gold_karat, certificate_no }: CounterItem) => [
  design,
  item_code !== design && item_code,
  gold_karat,
  certificate_no && `Cert ${certificate_no}`,
];

const weightTags = ({ gross_wt, net_wt, diamond_wt, rate_per_gm = 0 }: CounterItem) => [
  gross_wt > 0 && `Gross ${gross_wt}g`,
  net_wt > 0 && `Net ${net_wt}g`,
  diamond_wt > 0 && `Dia ${diamond_wt}ct`,
  rate_per_gm > 0 && `₹${rate_per_gm}/g`,
];

/** Subscribes to its own piece only. `memo`, because the list renders it again when rows shift. */
export const PieceRow = memo(function PieceRow({ piece }: { piece: CounterItem }) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const amount = useAmountText();
  const isRegister = useIsRegister();
  const { selection, pricing, search, toggle, openLabel } = useCounter();
  const selected = useStoreSlice(selection.state, ({ pieces }) => pieces[piece.id]);
  const copies = useStoreSlice(selection.state, ({ lines }) => copiesOf(piece, lines));
  const { state: prices } = pricing.formulaPrices;
  const breakdown = useStoreSlice(prices, (state) => breakdownOf(piece, state));
  const unitPrice = useStoreSlice(prices, (state) =>
    isRegister && selected ? priceOf(selected, state) : piece.price,
  );
  const rate = useStoreSlice(pricing.state, ({ typedRate }) => rateOf(typedRate));
  const currency = useStoreSlice(pricing.state, (state) => state.currency);

  const name = piece.name || 'Jewellery';
  const price = unitPrice && (isRegister ? unitPrice * rate : unitPrice);
  // The typed rate has converted the price to the document currency, so it has that symbol.
  const priceText =
    price && isRegister && currency && !currency.predefinita
      ? symbolOf(currency) + groupNumber(price, { decimals: 0 })
      : amount(price);
  const tick = () => {
    toggle(piece);
    if (!selected) search.setText('');
  };

  return (
    <Card style={[styles.row, selected && styles.selected]}>
      <Touchable
        accessibilityRole="checkbox"
        accessibilityLabel={`${name} ${piece.design}`.trim()}
        accessibilityState={{ checked: !!selected }}
        onPress={tick}
        style={styles.tick}
      >
        <Icon
          name={selected ? 'checkbox' : 'square-outline'}
          size={24}
          color={selected ? theme.gold : theme.faint}
        />
        <SafeImage
          uri={sizedImageUrl(piece.thumbnail, PHOTO)}
          label=""
          iconName="diamond-outline"
          style={styles.photo}
        />
      </Touchable>
      <View style={styles.details}>
        <HStack>
          <Text variant="body" weight="700" numberOfLines={1} translate={false} style={styles.name}>
            {name}
          </Text>
          {copies > 1 && (
            <Text variant="body" tone="primary" weight="800" translate={false}>
              {`  ×${copies}`}
            </Text>
          )}
        </HStack>
        <Tags texts={codeTags(piece)} />
        <Tags texts={weightTags(piece)} />
        {(price === null || price > 0) && (
          <HStack gap={8}>
            <Text variant="subheading" tone="primary" translate={false}>
              {priceText}
            </Text>
            {breakdown && (
              <Touchable
                accessibilityLabel="Price breakdown"
                hitSlop={13}
                onPress={() => pricing.showBreakdown(name, breakdown)}
                style={styles.formula}
              >
                <Icon name="information-circle-outline" size={14} color={theme.gold} />
                <Text variant="caption" tone="primary" weight="700" translate={false}>
                  {breakdown.formula}
                </Text>
              </Touchable>
            )}
          </HStack>
        )}
      </View>
      <IconButton
        icon="barcode-outline"
        label={`Barcode label for ${name} ${piece.design}`.trim()}
        size={44}
        color={theme.gold}
        onPress={() => openLabel(piece)}
      />
    </Card>
  );
});

function Tags({ texts }: { texts: (string | false)[] }) {
  const styles = useStyles(makeStyles);
  const shown = texts.filter(Boolean);
  if (!shown.length) return null;
  return (
    <HStack wrap gap={4}>
      {shown.map((text, index) => (
        <Text key={index} tone="sub" numberOfLines={1} translate={false} style={styles.tag}>
          {text}
        </Text>
      ))}
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', padding: 0, marginBottom: t.spacing.sm },
    selected: {
      borderColor: t.gold,
      boxShadow: t.glow ? `0 2px 10px ${alpha(t.gold, 0.22)}` : undefined,
    },
    tick: { flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch', gap: 8, padding: 10 },
    photo: { width: PHOTO, height: PHOTO, borderRadius: t.radii.sm },
    details: { flex: 1, minWidth: 0, gap: 4, paddingVertical: 10 },
    name: { flexShrink: 1 },
    tag: {
      paddingHorizontal: 6,
      paddingVertical: 2,
      borderRadius: 6,
      backgroundColor: alpha(t.ink, 0.06),
      fontSize: 11,
      lineHeight: 15,
      fontWeight: '600',
    },
    formula: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 3,
      paddingHorizontal: 7,
      paddingVertical: 2,
      borderRadius: t.radii.pill,
      backgroundColor: t.goldSoft,
    },
  });
