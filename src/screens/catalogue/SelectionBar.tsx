/*
 * Draws the bar that floats over the list with the selected pieces and what can be done with them
 * together. It reads the selection from the page's `desk` and writes back to the same stores: a
 * thumbnail or Clear changes the selection, while the buttons below fill `quote` or `tryOn`, which
 * other views of the page listen to. Which buttons appear depends on the switches behind
 * `actions.on`. The bar also publishes its measured height, so that notes can be placed above it.
 */
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { useCorner } from '@/ui/layout/fabCorner';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import {
  selectedPieces,
  toggleSelected,
  type PieceActionState,
  type PieceActions,
} from './actions';
import { codeOf, type QuoteKind } from './enquiry';
import { pieceImages } from './piece';

/**
 * Five selected pieces give three thumbnails and "+2". Removing one of the three brings the fourth
 * into view, since the slice is taken anew on each drawing.
 */
const SHOWN = 3;
/** Clear of the dock. */
export const BAR_BOTTOM = 84;

/** What can be done with the selected pieces together. */
export function SelectionBar({ desk, actions }: { desk: PieceActionState; actions: PieceActions }) {
  const styles = useStyles(makeStyles);
  const { ink } = useTheme();
  useCorner();
  // Sorted by numeric id, not by the order of the taps: 30, 7 and 12 become 7, 12 and 30. The
  // thumbnails, the request and the try-on all use this order, so try-on opens the piece with the
  // lowest id.
  const pieces = selectedPieces(useStore(desk.selection));
  // The kinds that are switched on travel with the request as well as the one that was pressed.
  // With only quotations on, this is `['quotation']`, and the purchase order button is missing
  // too.
  const kinds = (['quotation', 'purchase_order'] as const).filter(actions.on);
  const ask = (kind: QuoteKind) => desk.quote.set({ kind, items: pieces, kinds });

  // The height is measured because it varies with the content. It leaves out the gap below the
  // bar: at a height of 110 the upper edge stands at 84 + 110 = 194 from the bottom of the parent.
  return (
    <View
      onLayout={({ nativeEvent }) => desk.barHeight.set(nativeEvent.layout.height)}
      style={styles.bar}
    >
      <View style={styles.line}>
        {pieces.slice(0, SHOWN).map((piece) => (
          <Touchable
            key={piece.id}
            accessibilityLabel={`Remove ${codeOf(piece) || 'piece'}`}
            hitSlop={{ top: 9, bottom: 9 }}
            onPress={() => toggleSelected(desk, piece)}
            style={styles.thumb}
          >
            <SafeImage
              uri={sizedImageUrl(pieceImages(piece)[0], THUMB)}
              iconName="diamond-outline"
              iconSize={14}
              label=""
              style={styles.picture}
            />
            <View style={styles.cross}>
              <Icon name="close" size={10} color="#ffffff" />
            </View>
          </Touchable>
        ))}
        {pieces.length > SHOWN ? (
          <Text style={styles.more}>{`+${pieces.length - SHOWN}`}</Text>
        ) : null}
        <Text aria-live="polite" numberOfLines={1} style={styles.count}>
          {`${pieces.length} selected`}
        </Text>
        <Touchable
          accessibilityLabel="Clear selection"
          onPress={() => desk.selection.set(new Map())}
          style={styles.clear}
        >
          <Text style={styles.clearText}>Clear</Text>
        </Touchable>
      </View>
      <View style={styles.line}>
        {actions.on('tryon') ? (
          <IconButton
            icon="happy-outline"
            label="Try on selected"
            look="raised"
            color={ink}
            onPress={() => desk.tryOn.set(pieces[0] ?? null)}
          />
        ) : null}
        {actions.on('quotation') ? (
          <ActionButton
            title="Quotation"
            variant="outline"
            onPress={() => ask('quotation')}
            style={styles.button}
          />
        ) : null}
        {actions.on('purchase_order') ? (
          <ActionButton
            title="Purchase order"
            onPress={() => ask('purchase_order')}
            style={styles.button}
          />
        ) : null}
      </View>
    </View>
  );
}

/**
 * Declared below the component that uses it, which works because the component runs only after the
 * whole module has been evaluated.
 */
const THUMB = 30;

/**
 * With 12 at either side, the width limit takes effect once the parent is wider than 820; from
 * there the automatic margins keep the bar in the middle.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    bar: {
      position: 'absolute',
      left: 12,
      right: 12,
      bottom: BAR_BOTTOM,
      maxWidth: 796,
      marginHorizontal: 'auto',
      gap: 8,
      padding: 12,
      paddingTop: 6,
      borderRadius: 18,
      borderWidth: t.borderWidth,
      borderColor: alpha(t.primary, t.dark ? 0.5 : 0.25),
      backgroundColor: t.surface,
      boxShadow: t.dark ? '0 8px 28px rgba(0,0,0,0.6)' : '0 8px 28px rgba(20,16,8,0.18)',
    },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    thumb: { width: THUMB, height: THUMB, marginRight: -2 },
    picture: {
      width: THUMB,
      height: THUMB,
      borderRadius: 9,
      borderWidth: 1.5,
      borderColor: t.surface,
    },
    cross: {
      position: 'absolute',
      top: -5,
      right: -5,
      width: 16,
      height: 16,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 8,
      borderWidth: 1,
      borderColor: t.surface,
      backgroundColor: '#4a4640',
    },
    more: { color: t.sub, fontSize: 13, lineHeight: 18, fontWeight: '700' },
    count: {
      flex: 1,
      marginLeft: 4,
      color: t.ink,
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '700',
    },
    clear: { minHeight: 48, justifyContent: 'center', paddingHorizontal: 8 },
    clearText: { color: t.sub, fontSize: 13, lineHeight: 18, fontWeight: '700' },
    button: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 8 },
  });
