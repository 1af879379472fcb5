/*
 * Draws one storefront piece as a card: a pressable photo with code, tags and price, and heart and
 * add buttons laid over it. JewelCard works out the accent colour, the price text and whether
 * adding is possible, then passes the piece on to Photo and Tags, which share its styles. It keeps
 * no wishlist or cart state: the parent says through `on` whether the piece is saved and is told
 * of taps through the callbacks. The refs serve only to find where a flying icon starts.
 */
import { useRef } from 'react';
import { StyleSheet, type View as NativeView } from 'react-native';

import { mediaUrl } from '@/config/media';
import { useCurrency } from '@/context/app';
import { cartRemoved } from '@/context/shopping/cart';
import { productCode, productCodeBoth, type PieceRecord } from '@/net/piece';
import { deepAccent } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { alpha, lighten } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { Group } from '@/ui/a11y/Group';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { IconButton } from '@/ui/buttons/IconButton';
import { Gradient } from '@/ui/Gradient';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useRailCardWidth } from '@/ui/lists/Rail';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { measureFlyPoint, useFly } from '@/ui/motion/Fly';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { priceText } from '../card/cardText';
import { useShowPrice } from '../prices';

interface JewelCardProps {
  p: PieceRecord;
  onPress?: () => unknown;
  /**
   * Called for saving and for removing alike; the parent tells the two apart by the state behind
   * `on`.
   */
  onWish?: () => unknown;
  onAdd?: () => unknown;
  /** The piece is in the wishlist. */
  on?: boolean;
  showWish?: boolean;
  /**
   * False hides both add buttons; true can't bring them back while cartRemoved() holds.
   */
  showAdd?: boolean;
  /**
   * Only a request: the value that reaches priceText is what useShowPrice returns for it.
   */
  showPrice?: boolean;
  showTags?: boolean;
}

/**
 * Shared by the filled heart and the one that flies off, so that both have the same colour.
 */
const PINK = '#e0457b';

/** A storefront piece in a grid; it fills the width that its parent gives it. */
export function JewelCard({
  p,
  onPress,
  onWish,
  onAdd,
  on = false,
  showWish = true,
  showAdd = true,
  showPrice = true,
  showTags = true,
}: JewelCardProps) {
  // The heart and plus icons sit on circles that are near-white in any theme, so the accent is
  // read from lightCardTheme and not straight from the current theme.
  const accent = lightCardTheme(useTheme()).primary;
  const styles = useStyles(makeStyles);
  const { money } = useCurrency();
  const { fly } = useFly();
  const heartButton = useRef<NativeView>(null);
  const addButton = useRef<NativeView>(null);
  // useShowPrice is a hook although it stands inside an argument, so this line must run on every
  // render and can't move into a condition.
  const price = priceText(p, '', useShowPrice(showPrice), money);
  const canAdd = showAdd && !cartRemoved();
  // The icon flies only when a piece is being saved; removing has no flight. `on` still holds the
  // value from before the tap here, because onWish runs afterwards.
  const wish = () => {
    if (!on) measureFlyPoint(heartButton.current, (from) => fly(from, 'wishlist', { color: PINK }));
    onWish?.();
  };
  // Both add buttons call this, but the ref belongs to the round one, so the flight starts at the
  // top right even when the bag was tapped.
  const add = () => {
    measureFlyPoint(addButton.current, (from) => fly(from, 'cart'));
    onAdd?.();
  };
  // The heart and add buttons are siblings of the large Touchable, not children, so that tapping
  // them doesn't also open the piece. They come after it in order to be drawn on top.
  return (
    <Group name={productCode(p)} style={styles.card}>
      <Touchable activeOpacity={0.85} onPress={onPress}>
        <Photo p={p} accent={accent} />
        <View style={styles.texts}>
          <Text variant="body" weight="800" numberOfLines={1} translate={false}>
            {productCodeBoth(p) || productCode(p)}
          </Text>
          {showTags ? <Tags p={p} /> : null}
          <Text variant="subheading" numberOfLines={1} translate={false} style={styles.price}>
            {price}
          </Text>
        </View>
      </Touchable>
      {showWish ? (
        <Touchable
          ref={heartButton}
          accessibilityLabel={on ? 'Remove from wishlist' : 'Save to wishlist'}
          accessibilityState={{ selected: on }}
          hitSlop={hitSlopFor(30)}
          onPress={wish}
          style={[styles.circle, styles.left]}
        >
          <Icon name={on ? 'heart' : 'heart-outline'} size={16} color={on ? PINK : accent} />
        </Touchable>
      ) : null}
      {canAdd ? (
        <>
          <Touchable
            ref={addButton}
            accessibilityLabel="Add to cart"
            hitSlop={hitSlopFor(30)}
            onPress={add}
            style={[styles.circle, styles.right]}
          >
            <Icon name="add" size={18} color={accent} />
          </Touchable>
          <IconButton
            icon="bag-handle-outline"
            label="Add to cart"
            size={30}
            iconSize={18}
            onPress={add}
            style={styles.bag}
          />
        </>
      ) : null}
    </Group>
  );
}

function Photo({ p, accent }: { p: PieceRecord; accent: string }) {
  const styles = useStyles(makeStyles);
  // Only picks the size of image to request; the card itself is as wide as its parent makes it.
  const width = useRailCardWidth();
  // An empty thumbnail also falls through to the first image: '' with ['a.jpg'] gives 'a.jpg'.
  // With neither, the value is undefined and the placeholder is drawn.
  const image = p.thumbnail || p.images[0];
  return (
    <View style={styles.photo}>
      {image ? (
        <SafeImage
          uri={sizedImageUrl(mediaUrl(image), width)}
          recyclingKey={String(p.id)}
          label=""
          resizeMode="contain"
          iconName="diamond-outline"
          style={styles.image}
        />
      ) : (
        <Gradient colors={['#ffffff', lighten(accent, 0.86)]} style={styles.placeholder}>
          <Icon name="diamond-outline" size={38} color={alpha(accent, 0.6)} />
          <Icon name="sparkles" size={13} color={alpha(accent, 0.6)} style={styles.sparkle} />
        </Gradient>
      )}
      <Gradient colors={['rgba(255,255,255,0.22)', 'rgba(255,255,255,0)']} style={styles.shine} />
      <Gradient colors={['rgba(0,0,0,0)', 'rgba(0,0,0,0.05)']} style={styles.shade} />
    </View>
  );
}

function Tags({ p }: { p: PieceRecord }) {
  const styles = useStyles(makeStyles);
  const category = p.category_name;
  // Drops missing and empty values, so a karat of '18K' with an empty colour leaves one chip.
  const metals = [p.gold_karat, p.gold_color].filter(Boolean);
  // An empty row would still take up a gap between the code and the price.
  if (!category && !metals.length) return null;
  return (
    <HStack wrap gap={4}>
      {category ? (
        <Text variant="caption" weight="600" numberOfLines={1} style={styles.category}>
          {category}
        </Text>
      ) : null}
      {metals.map((metal, index) => (
        <Text key={index} tone="sub" numberOfLines={1} translate={false} style={styles.chip}>
          {metal}
        </Text>
      ))}
    </HStack>
  );
}

/**
 * Used by JewelCard, Photo and Tags. The circle's 30 must match the hitSlopFor(30) calls, and its
 * radius is half of that. The photo's height follows from its width, so 196 wide gives 200 high.
 * The price keeps a minimum height, so that a card without price text stays level with its
 * neighbours.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: {
      flexGrow: 1,
      overflow: 'hidden',
      borderRadius: 15,
      borderWidth: t.borderWidth,
      borderColor: alpha(t.primary, 0.22),
      backgroundColor: t.card,
    },
    photo: { aspectRatio: 0.98, backgroundColor: alpha(t.primary, 0.06) },
    image: { width: '100%', height: '100%' },
    placeholder: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    sparkle: { position: 'absolute', top: '30%', right: '30%' },
    shine: { position: 'absolute', top: 0, left: 0, right: 0, height: '42%' },
    shade: { position: 'absolute', bottom: 0, left: 0, right: 0, height: '30%' },
    texts: { padding: 10, gap: 4 },
    category: { flexShrink: 1, color: deepAccent(t) },
    chip: {
      paddingHorizontal: 5,
      borderRadius: 5,
      backgroundColor: alpha(t.primary, 0.1),
      fontSize: 10,
      lineHeight: 16,
      fontWeight: '700',
    },
    price: { minHeight: 21 },
    circle: {
      position: 'absolute',
      top: 8,
      width: 30,
      height: 30,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 15,
      backgroundColor: 'rgba(255,255,255,0.94)',
    },
    left: { left: 8 },
    right: { right: 8 },
    bag: { position: 'absolute', right: 6, bottom: 6 },
  });
