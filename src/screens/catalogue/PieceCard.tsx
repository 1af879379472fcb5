import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { serifFace } from '@/ui/faces';
import { Icon } from '@/ui/Icon';
import { pictureSized } from '@/ui/pictureSize';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { PieceActions } from './actions';
import { CardControls } from './CardControls';
import { CardPicture, PictureSwitch } from './CardPicture';
import { codeLine, designLine, priceText, weightsLine } from './cardText';
import { HoldLine } from './HoldLine';
import { useIsSelected, useMyHold } from './marks';
import { metalName, pieceImages, pieceTitle, type PieceRecord } from './piece';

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
/** Around the picture of a row. */
const FRAME = 10;

/** A piece in a list. It is drawn hundreds of times, for one piece after another: keep it light. */
export function PieceCard({ it, a, priceVisible, width, compact, row }: PieceCardProps) {
  const styles = useStyles(makeStyles);
  const isSelected = useIsSelected(a, it);
  const hold = useMyHold(a, it);
  const [turned, turn] = useState({ to: 0, of: it.id });
  const images = pieceImages(it);
  const at = turned.of === it.id ? turned.to : 0;
  const price = priceText(it, a.sym, priceVisible);
  const picture = row ? ROW_PICTURE : width;

  return (
    <View style={[styles.card, isSelected && styles.selected, { width }]}>
      <Touchable
        activeOpacity={0.85}
        onPress={() => a.onOpen(it, pictureSized(images[0], picture))}
        style={row && styles.row}
      >
        <CardPicture it={it} image={images[at]} size={picture} held={!!hold} row={row} />
        <CardText it={it} price={price} compact={compact} row={row} />
      </Touchable>
      {images.length > 1 ? (
        <PictureSwitch
          images={images}
          at={at}
          onTurn={(to) => turn({ to, of: it.id })}
          size={picture}
          dots={compact || row || width < WIDE}
          row={row}
        />
      ) : null}
      <CardControls
        it={it}
        a={a}
        isSelected={isSelected}
        hasImage={images.length > 0}
        compact={compact}
        row={row}
      />
      <View style={[styles.below, compact && styles.compactBelow, row && styles.rowBelow]}>
        {price === null && a.onRequestPrice ? (
          <Touchable
            hitSlop={5}
            onPress={() => a.onRequestPrice?.(it)}
            style={[styles.ask, compact && styles.compactAsk, row && styles.rowAsk]}
          >
            <Text numberOfLines={2} style={styles.askText}>
              Request price
            </Text>
            <Icon name="arrow-forward" size={13} color={ACC.gold} />
          </Touchable>
        ) : null}
        <HoldLine it={it} a={a} hold={hold} />
      </View>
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
  const { code, stock } = codeLine(it);
  const design = designLine(it);
  const weights = weightsLine(it);
  return (
    <View style={[styles.text, compact && styles.compactText, row && styles.rowText]}>
      <Text numberOfLines={2} style={[styles.title, compact && styles.compactTitle]}>
        {pieceTitle(it)}
      </Text>
      <Text numberOfLines={2} translate={false} style={styles.code}>
        {code + stock}
      </Text>
      {design ? (
        <Text numberOfLines={2} style={styles.line}>
          {design}
        </Text>
      ) : null}
      <Text numberOfLines={2} style={styles.line}>
        {metalName(it.gold_karat, it.gold_color)}
      </Text>
      {weights ? (
        <Text numberOfLines={2} translate={false} style={styles.line}>
          {weights}
        </Text>
      ) : null}
      {price === null ? (
        <Text numberOfLines={2} style={[styles.price, styles.onRequest]}>
          Price on request
        </Text>
      ) : (
        <Text numberOfLines={2} translate={false} style={styles.price}>
          {price}
        </Text>
      )}
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: {
      borderRadius: 16,
      borderWidth: 1.2,
      borderColor: ACC.a(t.dark ? 0.22 : 0.14),
      backgroundColor: t.card,
      overflow: 'hidden',
    },
    selected: { borderColor: t.primary },
    row: { flexDirection: 'row' },
    text: { flexShrink: 1, padding: 12, paddingBottom: 6 },
    compactText: { padding: 9, paddingBottom: 4 },
    rowText: { flex: 1, paddingRight: 50 },
    title: { ...serifFace(t), color: t.ink, fontSize: 15.5, lineHeight: 21 },
    compactTitle: { fontSize: 13.5, lineHeight: 19 },
    code: { color: t.sub, fontSize: 11.5, lineHeight: 17, letterSpacing: 0.2 },
    line: { color: t.sub, fontSize: 11.5, lineHeight: 17 },
    price: { marginTop: 4, color: t.ink, fontSize: 15, lineHeight: 21, fontWeight: '700' },
    onRequest: { color: t.sub, fontSize: 12.5, fontWeight: '600' },
    below: { marginTop: 'auto', paddingHorizontal: 12, paddingBottom: 6 },
    compactBelow: { paddingHorizontal: 9 },
    rowBelow: { flexDirection: 'row', gap: 16, marginLeft: ROW_PICTURE + FRAME },
    ask: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      minHeight: 38,
      marginVertical: 2,
      borderWidth: 1,
      borderRadius: 11,
      borderColor: ACC.a(0.55),
    },
    rowAsk: { paddingHorizontal: 14 },
    compactAsk: { minHeight: 32 },
    askText: { flexShrink: 1, color: t.primary, fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
  });
