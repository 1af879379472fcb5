/*
 * Draws suggested products as a sideways row of cards, either wide with a price or compact without
 * one. The row passes its options on to each card; the card works out its price text and picture,
 * and a press reports the product's id to the caller. Colours come from the theme through
 * `makeStyles`.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import type { Id } from '@/net/reading';
import { priceText, useShowPrice } from '@/screens/catalogue';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SafeImage, useImageError } from '@/ui/media/SafeImage';
import { PHOTO_BACKGROUND } from '@/ui/media/zoom/Photo';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { SuggestedProduct } from './turn';

/**
 * Taken by the row and the cards alike: the row spreads all but the products onto each card, so an
 * option added here reaches them without further code.
 */
interface CardOptions {
  /** The sheet's cards: narrower, and without a price. */
  compact: boolean;
  /**
   * Not called for a product whose id is null; its card is shown, but a press does nothing.
   */
  onOpen: (id: Id) => void;
}

/** The pieces that the assistant suggests. */
export function ProductCards({
  products,
  ...options
}: CardOptions & { products: SuggestedProduct[] }) {
  const styles = useStyles(makeStyles);
  // With "handled", a tap on a card works at once while the keyboard is open; by default the first
  // tap would only close the keyboard. Ids can be null, so the position serves as the key.
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.cards}
    >
      {products.map((product, index) => (
        <ProductCard key={index} product={product} {...options} />
      ))}
    </ScrollView>
  );
}

function ProductCard({ product, compact, onOpen }: CardOptions & { product: SuggestedProduct }) {
  const { id, title, details, thumbnail, is_best } = product;
  const { primary, onPrimary } = useTheme();
  const styles = useStyles(makeStyles);
  const { money } = useCurrency();
  // The hook has to stand before `!compact`. The other way round, a compact card would skip it,
  // and the order of hooks would change with the option. An empty text leaves out the price line.
  const price = priceText(product, '', useShowPrice() && !compact, money);
  // A picture that fails to load is treated like a missing one: a diamond icon takes its place.
  const [failed, onError] = useImageError(thumbnail);
  return (
    <Touchable
      onPress={() => id !== null && onOpen(id)}
      style={[styles.card, is_best && styles.best, { width: compact ? 116 : 132 }]}
    >
      <View style={[styles.picture, { height: compact ? 96 : 92 }]}>
        {thumbnail && !failed ? (
          <SafeImage
            uri={thumbnail}
            label=""
            onError={onError}
            resizeMode="contain"
            style={styles.photo}
          />
        ) : compact ? (
          <Icon set="material" name="diamond-stone" size={30} color={primary} />
        ) : (
          <Icon name="diamond-outline" size={30} color={primary} />
        )}
      </View>
      {is_best ? (
        <HStack gap={3} style={styles.tag}>
          <Icon name="star" size={9} color={onPrimary} />
          <Text tone="onPrimary" weight="700" style={styles.tagText}>
            Best pick
          </Text>
        </HStack>
      ) : null}
      <View style={styles.texts}>
        <Text variant="label" translate={false} numberOfLines={1}>
          {title}
        </Text>
        <Text variant="caption" tone="sub" numberOfLines={1}>
          {details}
        </Text>
        {price ? (
          <Text variant="label" tone="primary" weight="700" translate={false}>
            {price}
          </Text>
        ) : null}
      </View>
    </Touchable>
  );
}

/**
 * `overflow: 'hidden'` clips the picture and the tag to the card's rounded corners, so the tag
 * rounds only its inner corner itself. `best` follows `card` in the style list, and its
 * full-strength border therefore replaces the one at a quarter opacity.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    cards: { gap: 8, paddingHorizontal: 16, paddingVertical: 4 },
    card: {
      overflow: 'hidden',
      borderWidth: 1,
      borderRadius: 12,
      borderColor: alpha(t.primary, 0.25),
      backgroundColor: t.card,
    },
    best: { borderColor: t.primary },
    picture: { alignItems: 'center', justifyContent: 'center', backgroundColor: t.fill },
    photo: { ...StyleSheet.absoluteFill, backgroundColor: PHOTO_BACKGROUND },
    tag: {
      position: 'absolute',
      top: 0,
      left: 0,
      paddingHorizontal: 7,
      paddingVertical: 2,
      borderBottomRightRadius: 8,
      backgroundColor: t.primary,
    },
    tagText: { fontSize: 10, lineHeight: 14 },
    texts: { gap: 1, padding: 8 },
  });
