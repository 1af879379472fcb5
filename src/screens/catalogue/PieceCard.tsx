import { use, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { translatePhrase } from '@/i18n/phrases';
import { canTryOn } from '@/screens/product';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles } from '@/theme/current';
import { serifFont } from '@/theme/typography';
import { clip } from '@/ui/clip';
import { DisplayPrefsContext } from '@/ui/displayPrefs';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { PieceActions } from './actions';
import { CardControls } from './CardControls';
import { CardFoot } from './CardFoot';
import { CardPicture, FRAME, HOLD_TAG } from './CardPicture';
import { createPresses } from './cardPresses';
import { codeLine, designLine, priceText, weightsLine } from './cardText';
import { PhotoDots, PhotoThumbs } from './PhotoSwitch';
import { metalName, pieceImages, pieceTitle, type PieceRecord } from './piece';
import { useIsSelected, useMyHold } from './usePieceStatus';

export interface PieceCardProps {
  it: PieceRecord;
  /** What can be done with it; a control that it lacks isn't drawn. */
  a: PieceActions;
  /** Whether this page may show prices. */
  priceVisible: boolean;
  width: number;
  /** Smaller, for a rail. */
  compact?: boolean;
  /** Picture at the left, text at the right. */
  row?: boolean;
}

/** Below this width the photos are switched by dots, above it by small pictures. */
const WIDE = 230;
const ROW_PICTURE = 120;

/**
 * A piece in a list. It is drawn hundreds of times, and again for one piece after another: its
 * buttons are handed nothing that changes with the piece, so that they are left alone.
 */
export function PieceCard({ it, a, priceVisible, width, compact, row }: PieceCardProps) {
  const styles = useStyles(makeStyles);
  const isSelected = useIsSelected(a, it);
  const hold = useMyHold(a, it);
  const [turned, turn] = useState({ to: 0, of: it.id });
  const [presses] = useState(createPresses);

  const images = pieceImages(it);
  const at = turned.of === it.id ? turned.to : 0;
  const price = priceText(it, a.sym, priceVisible);
  const size = row ? ROW_PICTURE : width;
  const picture = sizedImageUrl(images[0], size);
  useEffect(() => presses.show({ it, a, picture }));

  const Photos = compact || row || width < WIDE ? PhotoDots : PhotoThumbs;
  return (
    <View style={[styles.card, row && styles.rowCard, isSelected && styles.selected, { width }]}>
      <Touchable activeOpacity={0.85} onPress={presses.open}>
        <CardPicture
          it={it}
          image={at ? sizedImageUrl(images[at], size) : picture}
          size={size}
          held={!!hold}
          row={row}
        />
        <CardText it={it} price={price} compact={compact} row={row} />
      </Touchable>
      {images.length > 1 ? (
        <Photos
          images={images}
          at={at}
          onTurn={(to) => turn({ to, of: it.id })}
          size={size}
          inset={row ? FRAME : 0}
          below={hold || it.on_hold ? HOLD_TAG : 0}
        />
      ) : null}

      <CardControls
        it={it}
        a={a}
        presses={presses}
        isSelected={isSelected}
        mayTry={images.length > 0 && canTryOn(it)}
        compact={compact}
        row={row}
      />
      <CardFoot
        a={a}
        presses={presses}
        hasPrice={price !== null}
        hold={hold}
        isTaken={it.on_hold}
        compact={compact}
        beside={row ? ROW_PICTURE + FRAME : 0}
      />
    </View>
  );
}

interface CardTextProps {
  it: PieceRecord;
  /** Null: on request. */
  price: string | null;
  compact?: boolean;
  row?: boolean;
}

function CardText({ it, price, compact, row }: CardTextProps) {
  const styles = useStyles(makeStyles);
  const { words } = use(DisplayPrefsContext);
  // One text for all the small lines: a card has few views.
  const facts = [
    codeLine(it),
    translatePhrase(designLine(it), words),
    translatePhrase(metalName(it.gold_karat, it.gold_color), words),
    weightsLine(it),
  ];
  return (
    <View style={[styles.text, compact && styles.compactText, row && styles.rowText]}>
      <Text numberOfLines={2} style={[styles.title, compact && styles.compactTitle]}>
        {pieceTitle(it)}
      </Text>
      <Text translate={false} style={styles.facts}>
        {facts.filter(Boolean).join('\n')}
      </Text>
      <Text translate={price === null} style={price === null ? styles.onRequest : styles.price}>
        {price ?? 'Price on request'}
      </Text>
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: {
      borderRadius: 16,
      borderWidth: 1.2,
      borderColor: alpha(t.primary, t.dark ? 0.22 : 0.14),
      backgroundColor: t.card,
      ...clip,
    },
    // The picture stands beside text and foot together, so that neither leaves a gap.
    rowCard: { minHeight: ROW_PICTURE + 2 * FRAME },
    selected: { borderColor: t.primary },
    text: { flexShrink: 1, padding: 12, paddingBottom: 6 },
    compactText: { padding: 9, paddingBottom: 4 },
    rowText: { marginLeft: ROW_PICTURE + FRAME, paddingRight: 50 },
    title: { ...serifFont(t), color: t.ink, fontSize: 15.5, lineHeight: 21 },
    compactTitle: { fontSize: 13.5, lineHeight: 19 },
    facts: { color: t.sub, fontSize: 11.5, lineHeight: 17 },
    price: { marginTop: 4, color: t.ink, fontSize: 15, lineHeight: 21, fontWeight: '700' },
    onRequest: { marginTop: 4, color: t.sub, fontSize: 12.5, lineHeight: 21, fontWeight: '600' },
  });
