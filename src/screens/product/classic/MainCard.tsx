/*
 * Lays out the headline block of a piece: names beside the price, then chips, the certificate
 * badge and a footer with stock and the price request. The wording comes from helpers that read
 * the piece, and this component decides which parts appear and how they wrap. `showPrice` controls
 * the whole price column, while a price that is merely missing becomes "Price on request". Large
 * text moves the names and the stock line onto rows of their own.
 */
import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { firstText } from '@/net/reading';
import { priceText } from '@/screens/catalogue';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useLargeText } from '@/ui/displayPrefs';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { chips, isInStock, titleLines, type ClassicPiece } from './piece';
import { CertBadge } from '../certificates/CertBadge';
import { pieceCerts } from '../certificates/certs';
import { Panel } from '../detail/Panel';

interface MainCardProps {
  piece: ClassicPiece;
  showPrice: boolean;
  /** If missing, "Get Best Price" is hidden. */
  onBestPrice?: () => void;
}

/** The piece's title, price, chips and stock line. */
export function MainCard({ piece, showPrice, onBestPrice }: MainCardProps) {
  // These go on to CertBadge, which takes its colours as props.
  const { primary, ink, sub, card } = useTheme();
  const styles = useStyles(makeStyles);
  const { money } = useCurrency();
  const { title, subtitle, tagline } = titleLines(piece);
  const category = firstText(piece.product, 'category_name');
  // Can be missing even when prices are shown. Then the fallback wording appears in a smaller
  // style and is open to translation, while a real price is left untranslated.
  const price = priceText(piece, '', showPrice, money);
  // With large text the names take a minimum width of 100%, so the price wraps below them. It also
  // drops its right alignment, which makes sense only beside the names.
  const isLarge = useLargeText();
  // isInStock has three answers. Only a definite false removes the stock line; null, for unknown
  // stock, keeps it.
  const canShip = isInStock(piece) !== false;
  // The chip text is also the React key, so `chips` must not return the same text twice. The
  // footer disappears entirely when it has neither a stock line nor a button, because its top
  // border would otherwise be left over nothing. With only the button, it sits at the right.
  return (
    <Panel style={styles.card}>
      <HStack wrap gap={12} align="flex-start">
        <View style={[styles.names, isLarge && styles.ownRow]}>
          {category ? (
            <Text variant="overline" tone="sub">
              {category.toUpperCase()}
            </Text>
          ) : null}
          <Text variant="title" accessibilityRole="header" aria-level={1} translate={false}>
            {title}
          </Text>
          {subtitle ? (
            <Text variant="body" weight="600" numberOfLines={2}>
              {subtitle}
            </Text>
          ) : null}
          {tagline ? (
            <Text variant="small" tone="sub">
              {tagline}
            </Text>
          ) : null}
        </View>
        {showPrice ? (
          <View style={!isLarge && styles.price}>
            <Text variant={price ? 'heading' : 'subheading'} translate={!price}>
              {price ?? 'Price on request'}
            </Text>
            <Text variant="caption" tone="sub">
              Inclusive of all taxes
            </Text>
          </View>
        ) : null}
      </HStack>

      <HStack wrap gap={6}>
        {chips(piece).map((chip) => (
          <Text key={chip} variant="caption" weight="600" style={styles.chip}>
            {chip}
          </Text>
        ))}
      </HStack>

      <CertBadge
        info={pieceCerts(piece.product, piece.stones)}
        accent={primary}
        ink={ink}
        sub={sub}
        card={card}
      />

      {canShip || onBestPrice ? (
        <HStack wrap gap={10} justify="flex-end" style={styles.footer}>
          {canShip ? (
            <HStack gap={6} style={[styles.names, isLarge && styles.ownRow]}>
              <View style={styles.dot} />
              <Text variant="caption" weight="600" style={styles.stock}>
                In Stock · Ships in 1–2 days
              </Text>
            </HStack>
          ) : null}
          {onBestPrice ? <ActionButton title="Get Best Price" onPress={onBestPrice} /> : null}
        </HStack>
      ) : null}
    </Panel>
  );
}

/**
 * A function of the theme, since the chip tint and the footer line depend on it. The tint doubles
 * from 0.1 to 0.2 in the dark theme. `minWidth: 0` lets long names shrink and wrap instead of
 * pushing the price out.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { gap: 12 },
    names: { flex: 1, minWidth: 0, rowGap: 2 },
    ownRow: { minWidth: '100%' },
    price: { alignItems: 'flex-end', paddingTop: 16 },
    chip: {
      overflow: 'hidden',
      paddingHorizontal: 10,
      paddingVertical: 4,
      borderRadius: 13,
      backgroundColor: alpha(t.primary, t.dark ? 0.2 : 0.1),
    },
    footer: { paddingTop: 12, borderTopWidth: StyleSheet.hairlineWidth, borderColor: t.line },
    dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#16a34a' },
    stock: { flexShrink: 1 },
  });
