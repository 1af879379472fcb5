/*
 * Shows a list of pieces as a titled rail, with a link that opens the same list on a screen of its
 * own. RecoRow takes one card width and gives it to the rail and to the cards, so that the two
 * agree. RecoCard reads the session and the wishlist itself, and a tap on its heart leads to the
 * login, the trade save or the wishlist, depending on the customer.
 */
import { StyleSheet } from 'react-native';

import { mediaUrl } from '@/config/media';
import { useCurrency, useSession } from '@/context/app';
import { useBizMenuOn } from '@/context/portal/bizMenu';
import { useWishlist } from '@/context/shopping/wishlist';
import { joined } from '@/lib/text';
import { productCode, type PieceRecord } from '@/net/piece';
import type { AppTheme } from '@/theme/build';
import { darken } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { Group } from '@/ui/a11y/Group';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Icon, type IconName } from '@/ui/Icon';
import { SectionTitle } from '@/ui/layout/Card';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Rail, useRailCardWidth } from '@/ui/lists/Rail';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { toggleSave } from '../actions/saves';
import { priceText } from '../card/cardText';

interface RecoRowProps {
  title: string;
  icon?: IconName;
  /**
   * Null and undefined count as an empty list, so data that is still loading can be passed as it
   * is.
   */
  items: readonly PieceRecord[] | null | undefined;
  /**
   * Reaches priceText negated; the price line keeps its height either way.
   */
  hidePrice?: boolean;
}

/** A titled, full-width rail of storefront pieces; renders nothing without pieces. */
export function RecoRow({ title, icon = 'sparkles', items, hidePrice = false }: RecoRowProps) {
  const nav = useNav();
  const styles = useStyles(makeStyles);
  const width = useRailCardWidth();
  // Must stay below the hooks: the items may go from null to filled between renders, and React
  // needs the same hooks in the same order each time.
  if (!items?.length) return null;
  // "View all" sends the title and the pieces themselves as route parameters, so the opened screen
  // is given the list shown here.
  return (
    <View>
      <SectionTitle
        title={title}
        icon={icon}
        action="View all"
        onAction={() => nav?.navigate('ProductList', { title, items })}
        style={styles.header}
      />
      <Rail
        items={items}
        itemWidth={width}
        renderItem={(piece) => <RecoCard piece={piece} width={width} hidePrice={hidePrice} />}
      />
    </View>
  );
}

/**
 * One card of the rail. Its heart is a sibling of the pressable content, so tapping it doesn't
 * open the product.
 */
function RecoCard({
  piece,
  width,
  hidePrice,
}: {
  piece: PieceRecord;
  /**
   * Sets the card's width, the requested image size and the photo's height; at 160 the photo is
   * 138 high (137.6 rounded).
   */
  width: number;
  hidePrice: boolean;
}) {
  const nav = useNav();
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  const { isAuthed } = useSession();
  const isTrade = useBizMenuOn();
  const { money } = useCurrency();
  const wishlist = useWishlist();
  const { id, category_name, gold_karat } = piece;
  const saved = wishlist.has(id);
  // The order of the checks matters. A guest is sent to the login first and nothing is saved; a
  // trade customer then goes through toggleSave; only the rest change the wishlist directly.
  const toggleSaved = () => {
    if (!isAuthed) return nav?.navigate('Login');
    // Named lists are not for trade customers.
    if (isTrade) return toggleSave(piece, 'card');
    // Decided by the value of the last render, the same one that the heart icon shows.
    if (saved) wishlist.remove(id);
    else wishlist.add(id);
  };
  return (
    <Group name={piece.name || productCode(piece)} style={[styles.card, { width }]}>
      <Touchable
        activeOpacity={0.85}
        onPress={() => nav?.navigate('Product', { id })}
        style={styles.content}
      >
        <View style={styles.backdrop}>
          <SafeImage
            uri={sizedImageUrl(mediaUrl(piece.thumbnail), width)}
            label=""
            iconName="diamond-outline"
            iconSize={28}
            iconColor={primary}
            style={{ height: Math.round(width * 0.86) }}
          />
        </View>
        <View style={styles.texts}>
          <Text variant="label" weight="700" numberOfLines={1} translate={false}>
            {piece.name || productCode(piece) || 'View'}
          </Text>
          <Text variant="caption" tone="sub" numberOfLines={1}>
            {joined(category_name, gold_karat) || 'View'}
          </Text>
          <Text
            variant="body"
            weight="800"
            numberOfLines={1}
            translate={false}
            style={styles.price}
          >
            {priceText(piece, '', !hidePrice, money)}
          </Text>
        </View>
      </Touchable>
      <Touchable
        accessibilityLabel={saved ? 'Remove from wishlist' : 'Save to wishlist'}
        accessibilityState={{ selected: saved }}
        hitSlop={hitSlopFor(26)}
        onPress={toggleSaved}
        style={styles.heart}
      >
        <Icon
          name={saved ? 'heart' : 'heart-outline'}
          size={15}
          color={saved ? '#e0457b' : '#17243f'}
        />
      </Touchable>
    </Group>
  );
}

/**
 * The two digits appended to the primary colour are a hex alpha, 38 being about 22% and 12 about
 * 7%, so the primary must be in the form #rrggbb. The content's radius is one less than the card's
 * to fit inside the 1-wide border. The heart's 26 must match hitSlopFor(26).
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    header: { paddingHorizontal: SCREEN_MARGIN },
    card: {
      marginBottom: 8,
      borderRadius: 15,
      borderWidth: 1,
      borderColor: `${t.primary}38`,
      backgroundColor: t.card,
      boxShadow: '0 2px 6px rgba(20,16,8,0.08)',
    },
    content: { borderRadius: 14, overflow: 'hidden' },
    backdrop: { backgroundColor: `${t.primary}12` },
    texts: { padding: 10, gap: 1 },
    price: { minHeight: 20, color: t.dark ? t.primary : darken(t.primary, 0.35) },
    heart: {
      position: 'absolute',
      top: 8,
      right: 8,
      width: 26,
      height: 26,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 13,
      backgroundColor: 'rgba(255,255,255,0.94)',
    },
  });
