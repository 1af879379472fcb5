/*
 * Draws one piece as a card for a grid, a rail or a list row, and joins its image, text, photo
 * switch, controls and footer. It subscribes to the piece's selection and hold and passes the
 * results down, while the heart subscribes for itself. Presses go through handlers created once
 * per card, which an effect points at the current piece. The switch, controls and footer are
 * siblings of the button that opens the piece, so that their presses aren't nested in it.
 */
import { use, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { translatePhrase } from '@/i18n/phrases';
import { metalName, pieceImages, pieceTitle, type PieceRecord } from '@/net/piece';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles } from '@/theme/current';
import { serifFont } from '@/theme/typography';
import { Group } from '@/ui/a11y/Group';
import { clip } from '@/ui/clip';
import { DisplayPrefsContext } from '@/ui/displayPrefs';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { CardControls } from './CardControls';
import { CardFooter } from './CardFooter';
import { createCardHandlers } from './cardHandlers';
import { CardImage, ROW_IMAGE_MARGIN, HOLD_BANNER_HEIGHT } from './CardImage';
import { codeLine, designLine, keepTogether, priceText, weightsLine } from './cardText';
import { PhotoDots, PhotoThumbs } from './PhotoSwitch';
import { useIsHoldPending } from '../actions/holds';
import type { PieceActions } from '../actions/pieceActions';
import { useIsSelected, useMyHold } from '../actions/usePieceStatus';
import { canTryOn } from '../tryOn/piece';

interface PieceCardProps {
  it: PieceRecord;
  /** A control whose handler is missing is not rendered. */
  a: PieceActions;
  /** Whether this screen may show prices. */
  priceVisible: boolean;
  /**
   * The card's outer width. Outside the row layout it is also the side of the image, and it
   * decides where the buttons go.
   */
  width: number;
  /** Smaller, for a rail. */
  compact?: boolean;
  /** Image on the left, text on the right. */
  row?: boolean;
}

/** Narrower cards switch photos with dots instead of thumbnails. */
const THUMBS_MIN_WIDTH = 230;
/** On narrower cards, the buttons would cover the photo. */
const BUTTONS_MIN_WIDTH = 120;
/**
 * The text and the footer start at 120 + 10 = 130, derived from this size and the margin.
 */
const ROW_IMAGE_SIZE = 120;
/** Larger text would break words in a grid of two columns. */
const MAX_TEXT_SCALE = 1.5;

/**
 * A piece in a list. Cards are recycled while scrolling, so the buttons get only props that
 * don't depend on the piece and can skip those renders.
 */
export function PieceCard({ it, a, priceVisible, width, compact, row }: PieceCardProps) {
  const styles = useStyles(makeStyles);
  const isSelected = useIsSelected(a, it);
  const hold = useMyHold(a, it);
  // Pending holds are looked up by a numeric id, hence the conversion.
  const isHoldPending = useIsHoldPending(Number(it.id));
  const [photo, setPhoto] = useState({ index: 0, pieceId: it.id });
  // Created once per mounted card, so the parts below get the same functions on each render.
  const [handlers] = useState(createCardHandlers);

  // May be empty: the image then gets no photo, and both the switch and try-on are left out.
  const images = pieceImages(it);
  // An index chosen for another piece doesn't count. If a card at index 2 of piece 7 is recycled
  // for piece 8, it shows photo 0 in that same render, with no effect to reset the state.
  const current = photo.pieceId === it.id ? photo.index : 0;
  // Null means on request. It selects the wording in `CardText` and, through `hasPrice`, lets the
  // footer offer "Request price".
  const price = priceText(it, a.sym, priceVisible, a.money);
  const size = row ? ROW_IMAGE_SIZE : width;
  // Has no dependency list, so it runs after each render and a press acts on the piece now shown.
  // `update` returns undefined, as React would take a returned function for a cleanup.
  useEffect(() => handlers.update({ it, a }));

  // Thumbnails are left to plain grid cards from 230 up; one of 229 gets dots. The name is
  // capitalised because JSX would take a lowercase one for a built-in element.
  const Photos = compact || row || width < THUMBS_MIN_WIDTH ? PhotoDots : PhotoThumbs;
  return (
    <Group
      name={it.design_code || it.name}
      style={[styles.card, row && styles.rowCard, isSelected && styles.selected, { width }]}
    >
      <Touchable activeOpacity={0.85} onPress={handlers.open}>
        <CardImage
          it={it}
          image={sizedImageUrl(images[current], size)}
          size={size}
          ownHold={hold}
          row={row}
        />
        <CardText it={it} price={price} compact={compact} row={row} />
      </Touchable>
      {images.length > 1 ? (
        <Photos
          images={images}
          current={current}
          onChange={(index) => setPhoto({ index, pieceId: it.id })}
          size={size}
          inset={row ? ROW_IMAGE_MARGIN : 0}
          bottomOffset={hold || it.on_hold ? HOLD_BANNER_HEIGHT : 0}
        />
      ) : null}

      <CardControls
        it={it}
        a={a}
        handlers={handlers}
        isSelected={isSelected}
        canTryOn={images.length > 0 && canTryOn(it)}
        compact={compact}
        row={row}
        narrow={!row && width < BUTTONS_MIN_WIDTH}
      />
      <CardFooter
        a={a}
        handlers={handlers}
        hasPrice={price !== null}
        hold={hold}
        isHoldPending={isHoldPending}
        isTaken={it.on_hold}
        compact={compact}
        indent={row ? ROW_IMAGE_SIZE + ROW_IMAGE_MARGIN : 0}
      />
    </Group>
  );
}

interface CardTextProps {
  it: PieceRecord;
  /** Null when the price is on request. */
  price: string | null;
  compact?: boolean;
  row?: boolean;
}

/**
 * The facts are translated one by one, because their joined text is rendered with
 * `translate={false}`. Empty ones are dropped before joining, so they leave no blank line. The
 * price is translated only when it is the fixed phrase, not an amount.
 */
function CardText({ it, price, compact, row }: CardTextProps) {
  const styles = useStyles(makeStyles);
  const { dictionary } = use(DisplayPrefsContext);
  // A single Text for all the small lines keeps the view count low.
  const facts = [
    codeLine(it, translatePhrase('Stock no.', dictionary)),
    translatePhrase(designLine(it), dictionary),
    translatePhrase(metalName(it.gold_karat, it.gold_color), dictionary),
    keepTogether(weightsLine(it)),
  ];
  return (
    <View style={[styles.text, compact && styles.compactText, row && styles.rowText]}>
      <Text
        numberOfLines={2}
        wrapLarge
        maxFontSizeMultiplier={MAX_TEXT_SCALE}
        style={[styles.title, compact && styles.compactTitle]}
      >
        {pieceTitle(it)}
      </Text>
      <Text translate={false} maxFontSizeMultiplier={MAX_TEXT_SCALE} style={styles.facts}>
        {facts.filter(Boolean).join('\n')}
      </Text>
      <Text
        translate={price === null}
        maxFontSizeMultiplier={MAX_TEXT_SCALE}
        style={price === null ? styles.onRequest : styles.price}
      >
        {price ?? 'Price on request'}
      </Text>
    </View>
  );
}

/**
 * In a row, the image adds no height of its own, so the card reserves 120 + 2 × 10 = 140. The
 * text's right padding of 50 keeps it clear of the buttons, which take up 8 + 34 = 42 at that
 * edge.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: {
      borderRadius: 16,
      borderWidth: 1.2,
      borderColor: alpha(t.primary, t.dark ? 0.22 : 0.14),
      backgroundColor: t.card,
      ...clip,
    },
    // The image is absolutely positioned beside the text and the footer.
    rowCard: { minHeight: ROW_IMAGE_SIZE + 2 * ROW_IMAGE_MARGIN },
    selected: { borderColor: t.primary },
    text: { flexShrink: 1, padding: 12, paddingBottom: 6 },
    compactText: { padding: 9, paddingBottom: 4 },
    rowText: { marginLeft: ROW_IMAGE_SIZE + ROW_IMAGE_MARGIN, paddingRight: 50 },
    title: { ...serifFont(t), color: t.ink, fontSize: 15.5, lineHeight: 21 },
    compactTitle: { fontSize: 13.5, lineHeight: 19 },
    facts: { color: t.sub, fontSize: 11.5, lineHeight: 17 },
    price: { marginTop: 4, color: t.ink, fontSize: 15, lineHeight: 21, fontWeight: '700' },
    onRequest: { marginTop: 4, color: t.sub, fontSize: 12.5, lineHeight: 21, fontWeight: '600' },
  });
