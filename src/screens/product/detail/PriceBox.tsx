import { StyleSheet } from 'react-native';

import { useConfig, useCurrency } from '@/context/app';
import { readShopPrice } from '@/net/piece';
import { asRecord } from '@/net/reading';
import { useBizContext } from '@/screens/business';
import { priceText, useShowPrice } from '@/screens/catalogue';
import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { InlineError } from '@/ui/feedback/InlineError';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { tradePriceText } from './tradePrice';
import { useHasTradePrices } from './useHasTradePrices';
import type { PieceDetail } from './usePieceDetail';
import { CertBadge } from '../certificates/CertBadge';
import type { PieceCertSummary } from '../certificates/certs';

interface PriceBoxProps {
  model: PieceDetail;
  certs: PieceCertSummary;
}

/** The customer's price and the certificate badge. */
export function PriceBox({ model, certs }: PriceBoxProps) {
  const styles = useStyles(makeStyles);
  const { primary, ink, sub, card } = useTheme();
  const { caption, price } = usePrice(model);
  const { actions, portal } = model;
  const stock = useHasTradePrices() ? portal?.stock : null;
  return (
    <HStack wrap gap={10} justify="space-between" style={styles.box}>
      <View style={styles.price}>
        <View aria-live="polite">
          <Text variant="overline" tone="sub">
            {caption}
          </Text>
          <Text numberOfLines={1} adjustsFontSizeToFit translate={!price} style={styles.amount}>
            {price ?? 'On request'}
          </Text>
        </View>
        <InlineError
          message={stock?.error}
          action="Retry price"
          label="Retry trade price"
          onAction={stock?.reload}
        />
        {price || stock?.loading || !actions.on('quotation') ? null : (
          <Text variant="caption" tone="sub">
            Ask for a personalised quotation.
          </Text>
        )}
      </View>
      <CertBadge info={certs} accent={primary} ink={ink} sub={sub} card={card || '#fff'} />
    </HStack>
  );
}

/** The portal's price for a trade customer; for others, the shop's. */
function usePrice({ portal, detail }: PieceDetail) {
  const [context] = useBizContext();
  const { money } = useCurrency();
  const showPrice = useShowPrice(useConfig().feat('product', 'price_display'));
  if (!useHasTradePrices() || !portal) {
    const price = readShopPrice(asRecord(detail?.product));
    return { caption: 'PRICE', price: priceText(price, '', showPrice, money) };
  }
  const { loading, error, data } = portal.stock;
  if (loading) return { caption: 'CHECKING TRADE PRICE', price: null };
  const trade = error === null ? data?.price : null;
  return trade
    ? { caption: 'YOUR TRADE PRICE', price: tradePriceText(trade, context?.currency) }
    : { caption: 'PRICE', price: null };
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    box: { padding: 14, borderRadius: 14, backgroundColor: ACC.a(t.dark ? 0.14 : 0.06) },
    price: { flexShrink: 1, minWidth: 0 },
    amount: { color: t.ink, fontSize: 22, lineHeight: 30, fontWeight: '900' },
  });
