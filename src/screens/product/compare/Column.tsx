/*
 * Draws one piece of the comparison as a card with its image, price, specs and buttons. It keeps
 * no state of its own: the parent decides whether prices show, which card is the best and what
 * removing does. Two prices are in play, the displayed one, made by priceText, and `cartPrice`,
 * which goes into the cart. Both the name and the Details button open the product screen.
 */
import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { useCart, useCartEnabled } from '@/context/shopping/cart';
import { priceText } from '@/screens/catalogue';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Group } from '@/ui/a11y/Group';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { useNav } from '@/ui/navigation/nav';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { CompareColumn } from './columns';

/**
 * Sets the card's width and is also passed to sizedImageUrl, so the two change together.
 */
const WIDTH = 232;

interface ColumnProps {
  column: CompareColumn;
  /**
   * Must be the same for all columns, as it adds or removes the price line and would otherwise
   * shift the specs below it against each other.
   */
  showPrice: boolean;
  isBest: boolean;
  /**
   * The `unknown` result lets the parent pass an async function.
   */
  onRemove: () => unknown;
}

/** One piece of the comparison. Its parts have fixed heights, so that rows line up across columns. */
export function Column({ column, showPrice, isBest, onRemove }: ColumnProps) {
  const { id, name, category, image, specs } = column;
  const nav = useNav();
  const { onPrimary } = useTheme();
  const styles = useStyles(makeStyles);
  const { money } = useCurrency();
  const cart = useCart();
  const cartEnabled = useCartEnabled();
  // A nullish price is shown as 'Price on request'. That phrase is translated, an actual price
  // isn't, hence `translate={!price}` below.
  const price = priceText(column, '', showPrice, money);
  // The name may be '', so piece 12 is then titled '#12'. The title also tells screen readers
  // which piece the remove button belongs to.
  const title = name || `#${id}`;
  const open = () => nav?.navigate('Product', { id });
  const addToCart = () => {
    // `cartPrice` is null for a price in another currency, so an amount such as 300 € isn't handed
    // over as 300 in the store's base currency. The toast checks `name`, not `title`, and so says
    // 'Item' instead of '#12'.
    cart.add({ id, name, price: column.cartPrice, image }, 1);
    showToast(`${name || 'Item'} added to cart`, { duration: 1700 });
  };
  return (
    <Group name={title} style={[styles.column, isBest && styles.best]}>
      <SafeImage uri={sizedImageUrl(image, WIDTH)} label="" iconSize={32} style={styles.image} />
      {isBest ? (
        <HStack gap={4} style={styles.tag}>
          <Icon name="ribbon" size={13} color={onPrimary} />
          <Text variant="caption" tone="onPrimary" weight="700">
            Best Price
          </Text>
        </HStack>
      ) : null}
      <IconButton
        icon="close"
        label={`Remove ${title}`}
        variant="round"
        size={28}
        iconSize={16}
        onPress={onRemove}
        style={styles.remove}
      />
      <Text variant="overline" tone="sub" numberOfLines={1} style={styles.category}>
        {category}
      </Text>
      <Touchable onPress={open} style={styles.name}>
        <Text variant="subheading" numberOfLines={2} translate={false}>
          {title}
        </Text>
      </Touchable>
      {showPrice ? (
        <Text variant="heading" numberOfLines={1} translate={!price} style={styles.price}>
          {price ?? 'Price on request'}
        </Text>
      ) : null}
      {specs.map(([label, value]) => (
        <HStack key={label} gap={8} justify="space-between" style={styles.spec}>
          <Text variant="small" tone="sub">
            {label}
          </Text>
          <Text variant="label" numberOfLines={1} translate={false} style={styles.value}>
            {value || '—'}
          </Text>
        </HStack>
      ))}
      <View style={styles.buttons}>
        {cartEnabled ? <ActionButton title="Add to Cart" onPress={addToCart} /> : null}
        <ActionButton title="Details" variant="outline" onPress={open} />
      </View>
    </Group>
  );
}

/**
 * The best column's thicker border is made up for by less padding: 11 + 2 equals the usual 12 + 1,
 * so its content stays level with the others. The minimum heights of `category` and `name` hold
 * their place when the text is empty or takes one line. `marginTop: 'auto'` pushes the buttons to
 * the bottom of the card. The tag sticks out 12 above the card, so whatever contains the column
 * must leave room there.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    column: {
      width: WIDTH,
      padding: 12,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    best: { padding: 11, borderWidth: 2, borderColor: t.primary },
    tag: {
      position: 'absolute',
      top: -12,
      left: 12,
      paddingHorizontal: 10,
      paddingVertical: 3,
      borderRadius: 12,
      backgroundColor: t.primary,
    },
    image: { height: 170, borderRadius: 10 },
    remove: { position: 'absolute', top: 18, right: 18 },
    category: { minHeight: 16, marginTop: 12 },
    name: { minHeight: 48, paddingTop: 2 },
    price: { marginBottom: 10 },
    spec: { paddingVertical: 8, borderTopWidth: StyleSheet.hairlineWidth, borderColor: t.line },
    value: { maxWidth: 120 },
    buttons: { gap: 8, marginTop: 'auto', paddingTop: 8 },
  });
