import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { Problem } from './Problem';
import { tradePriceText } from './tradePrice';
import { blockedReason, type PieceDetail } from './usePieceDetail';
import { CertBadge } from '../certificates/CertBadge';
import type { PieceCertSummary } from '../certificates/certs';

interface PriceBoxProps {
  stock: PieceDetail['stock'];
  certs: PieceCertSummary;
}

/** The customer's own price, and who vouches for the stones. */
export function PriceBox({ stock, certs }: PriceBoxProps) {
  const styles = useStyles(makeStyles);
  const { primary, ink, sub, card } = useTheme();
  const price = stock.loading || stock.error !== null ? null : stock.data?.price;
  const caption = stock.loading ? 'CHECKING TRADE PRICE' : price ? 'YOUR TRADE PRICE' : 'PRICE';
  return (
    <View style={styles.box}>
      <View aria-live="polite" style={styles.price}>
        <Text style={styles.caption}>{caption}</Text>
        <Text numberOfLines={1} adjustsFontSizeToFit translate={!price} style={styles.amount}>
          {price ? tradePriceText(price) : 'On request'}
        </Text>
        {stock.error !== null ? <PriceProblem stock={stock} message={stock.error} /> : null}
        {price || stock.loading ? null : (
          <Text style={styles.hint}>Ask for a personalised quotation.</Text>
        )}
      </View>
      <CertBadge info={certs} accent={primary} ink={ink} sub={sub} card={card || '#fff'} />
    </View>
  );
}

function PriceProblem({ stock, message }: { stock: PieceDetail['stock']; message: string }) {
  const nav = useNav();
  const reason = blockedReason(stock);
  if (reason === 'disabled') return <Problem message={message} />;
  return reason === 'signedOut' ? (
    <Problem message={message} action="Sign in" onAction={() => nav?.navigate('Login')} />
  ) : (
    <Problem
      message={message}
      action="Retry price"
      label="Retry trade price"
      onAction={stock.reload}
    />
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    box: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 10,
      padding: 14,
      borderRadius: 14,
      backgroundColor: ACC.a(t.dark ? 0.14 : 0.06),
    },
    price: { flexShrink: 1, minWidth: 0 },
    caption: {
      color: t.sub,
      fontSize: 10.5,
      lineHeight: 15,
      fontWeight: '700',
      letterSpacing: 0.9,
    },
    amount: { color: t.ink, fontSize: 22, lineHeight: 30, fontWeight: '900' },
    hint: { color: t.sub, fontSize: 12.5, lineHeight: 18 },
  });
