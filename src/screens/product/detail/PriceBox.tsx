/*
 * Shows the trade price from the stock load, or "On request" with a hint when there is none, next
 * to the certificate badge. The amount and the hint follow from one price value, while the error
 * line reads the load directly, so a failed check shows "On request" and its retry together.
 */
import { StyleSheet } from 'react-native';

import { useBizContext } from '@/context/portal/bizContext';
import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { InlineError } from '@/ui/feedback/InlineError';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { tradePriceText } from './tradePrice';
import type { PieceDetail } from './usePieceDetail';
import { CertBadge } from '../certificates/CertBadge';
import type { PieceCertSummary } from '../certificates/certs';

interface PriceBoxProps {
  stock: PieceDetail['stock'];
  certs: PieceCertSummary;
}

/** The customer's trade price and the certificate badge. */
export function PriceBox({ stock, certs }: PriceBoxProps) {
  const styles = useStyles(makeStyles);
  const { primary, ink, sub, card } = useTheme();
  const [context] = useBizContext();
  // Ignores whatever data the load still holds while it runs or after it fails, so an earlier
  // price can't pass for a current one.
  const price = stock.loading || stock.error !== null ? null : stock.data?.price;
  // Loading is tested first, since the price is null then too and would give the plain "PRICE".
  const caption = stock.loading ? 'CHECKING TRADE PRICE' : price ? 'YOUR TRADE PRICE' : 'PRICE';
  // The fixed words are translated, a real price isn't. A long amount shrinks to stay on its one
  // line.
  return (
    <HStack wrap gap={10} justify="space-between" style={styles.box}>
      <View style={styles.price}>
        <View aria-live="polite">
          <Text variant="overline" tone="sub">
            {caption}
          </Text>
          <Text numberOfLines={1} adjustsFontSizeToFit translate={!price} style={styles.amount}>
            {price ? tradePriceText(price, context?.currency) : 'On request'}
          </Text>
        </View>
        <InlineError
          message={stock.error}
          action="Retry price"
          label="Retry trade price"
          onAction={stock.reload}
        />
        {price ? null : (
          <Text variant="caption" tone="sub">
            Ask for a personalised quotation.
          </Text>
        )}
      </View>
      <CertBadge info={certs} accent={primary} ink={ink} sub={sub} card={card || '#fff'} />
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    box: { padding: 14, borderRadius: 14, backgroundColor: ACC.a(t.dark ? 0.14 : 0.06) },
    price: { flexShrink: 1, minWidth: 0 },
    amount: { color: t.ink, fontSize: 22, lineHeight: 30, fontWeight: '900' },
  });
