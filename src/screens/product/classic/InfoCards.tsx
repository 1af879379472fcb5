/*
 * Draws the supporting sections of the product screen: fixed shop promises, the description, a
 * review summary and a rail of related pieces. Product data comes in through props and nothing is
 * fetched here. The description and the rail render nothing when empty, so the caller needs no
 * check, while the review card expects a summary to exist. `showPrice` passes through the rail to
 * each related card, which opens that piece's own screen when tapped.
 */
import { StyleSheet } from 'react-native';

import { mediaUrl } from '@/config/media';
import { useCurrency } from '@/context/app';
import { productCodeBoth, type PieceRecord } from '@/net/piece';
import { priceText } from '@/screens/catalogue';
import { useTheme } from '@/theme/current';
import { useLargeText } from '@/ui/displayPrefs';
import { Icon, type IconProps } from '@/ui/Icon';
import { SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Rail } from '@/ui/lists/Rail';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { ReviewSummary } from './piece';
import { Panel } from '../detail/Panel';

/**
 * The title also serves as the React key, so no two badges may share one.
 */
const TRUST_BADGES: readonly (readonly [icon: IconProps, title: string, line: string])[] = [
  [{ set: 'material', name: 'truck-fast-outline' }, 'Free Shipping', 'Across India'],
  [{ name: 'refresh' }, 'Easy Returns', '15 Days'],
  [{ name: 'shield-checkmark-outline' }, 'Lifetime Exchange', 'On Diamond'],
  [{ name: 'lock-closed-outline' }, 'Secure Payment', '100% Protected'],
];

export function TrustCard() {
  // Four badges at 25% fill one row; with large text, 50% gives two rows of two. The panel sets
  // only a row gap, because a column gap would push four quarters past the full width and wrap the
  // last badge.
  const width = useLargeText() ? '50%' : '25%';
  const { primary } = useTheme();
  return (
    <Panel style={styles.trust}>
      {TRUST_BADGES.map(([icon, title, line]) => (
        <View key={title} style={[styles.badge, { width }]}>
          <Icon {...icon} size={22} color={primary} />
          <Text variant="caption" weight="700" style={styles.badgeTitle}>
            {title}
          </Text>
          <Text tone="sub" style={styles.badgeLine}>
            {line}
          </Text>
        </View>
      ))}
    </Panel>
  );
}

/**
 * An empty text removes the whole panel, so no heading stands alone.
 */
export function DescriptionCard({ text }: { text: string }) {
  if (!text) return null;
  return (
    <Panel style={styles.card}>
      <SectionTitle title="Description" />
      <Text variant="body" tone="sub">
        {text}
      </Text>
    </Panel>
  );
}

/**
 * The match is exact and in lower case. Every value other than these two, "positive" included,
 * gets the green pair.
 */
function sentimentColors(sentiment: string) {
  if (sentiment === 'negative') return { color: '#991b1b', backgroundColor: '#fdeaea' };
  if (sentiment === 'mixed') return { color: '#92400e', backgroundColor: '#fef3c7' };
  return { color: '#166534', backgroundColor: '#e7f7ee' };
}

/**
 * The colours are chosen from the raw sentiment, and upper case is applied only to the text shown.
 * The title stretches, which pushes the pill to the right edge. Count and average are printed as
 * received: 12 and 4.5 read "Based on 12 reviews · 4.5★ · AI summary".
 */
export function ReviewsCard({ reviews }: { reviews: ReviewSummary }) {
  const { summary, sentiment, count, avg } = reviews;
  return (
    <Panel style={styles.card}>
      <HStack gap={8}>
        <SectionTitle title="What Customers Say" icon="sparkles" style={styles.fill} />
        {sentiment ? (
          <Text style={[styles.sentiment, sentimentColors(sentiment)]}>
            {sentiment.toUpperCase()}
          </Text>
        ) : null}
      </HStack>
      <Text variant="caption" tone="sub">
        {`Based on ${count} reviews · ${avg}★ · AI summary`}
      </Text>
      <Text variant="body">{summary}</Text>
    </Panel>
  );
}

/**
 * Shared by the rail's item width, the card's panel and the requested image size. Keep them on one
 * value, or the rail's spacing would no longer match the cards.
 */
const CARD_WIDTH = 132;

/**
 * Uses a plain View rather than a Panel so that the rail can reach the screen's edges. The parent
 * cancels the side margin for this, and the title adds it back as padding to line up with the
 * other cards.
 */
export function RelatedRow({ pieces, showPrice }: { pieces: PieceRecord[]; showPrice: boolean }) {
  if (!pieces.length) return null;
  return (
    <View style={styles.card}>
      <SectionTitle title="Complete the Look" style={styles.railTitle} />
      <Rail
        items={pieces}
        itemWidth={CARD_WIDTH}
        renderItem={(piece) => <RelatedCard piece={piece} showPrice={showPrice} />}
      />
    </View>
  );
}

/**
 * Opens the 'Product' route, not 'ProductClassic', so the related piece appears on a different
 * screen from this one. Without a navigator the tap does nothing.
 */
function RelatedCard({ piece, showPrice }: { piece: PieceRecord; showPrice: boolean }) {
  const nav = useNav();
  const { primary } = useTheme();
  const { money } = useCurrency();
  // The image is requested at the card's width, not at full size. The code is kept to one line, so
  // a long one doesn't make its card taller than its neighbours.
  return (
    <Touchable onPress={() => nav?.navigate('Product', { id: piece.id })}>
      <Panel style={styles.related}>
        <SafeImage
          uri={sizedImageUrl(mediaUrl(piece.thumbnail), CARD_WIDTH)}
          label=""
          iconName="diamond-outline"
          iconSize={28}
          iconColor={primary}
          style={styles.relatedImage}
        />
        <View style={styles.relatedTexts}>
          <Text variant="caption" weight="600" numberOfLines={1} translate={false}>
            {productCodeBoth(piece)}
          </Text>
          {showPrice ? (
            <Text variant="label" weight="800" translate={false} style={styles.relatedPrice}>
              {priceText(piece, '', showPrice, money)}
            </Text>
          ) : null}
        </View>
      </Panel>
    </Touchable>
  );
}

/**
 * The badge title grows to take spare height, which puts the small lines at the bottom of their
 * cells even when one title wraps. The related price has a minimum height, so a card without a
 * price text keeps the same height as the rest.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  card: { gap: 6 },
  trust: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 14, paddingHorizontal: 6 },
  badge: { alignItems: 'center', gap: 2 },
  badgeTitle: { flexGrow: 1, marginTop: 4, paddingHorizontal: 6, textAlign: 'center' },
  badgeLine: { fontSize: 10, lineHeight: 14, textAlign: 'center' },
  sentiment: {
    overflow: 'hidden',
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 10,
    fontSize: 10,
    lineHeight: 14,
    fontWeight: '700',
  },
  railTitle: { paddingHorizontal: SCREEN_MARGIN },
  related: { width: CARD_WIDTH, padding: 0, overflow: 'hidden' },
  relatedImage: { height: 120 },
  relatedTexts: { padding: 10, gap: 2 },
  relatedPrice: { minHeight: 19 },
});
