/*
 * Renders the current selection as a row of thumbnails with a count, above buttons that act on it.
 * It keeps no state of its own: the pieces come from `state.selection`, and the buttons write to
 * `state.quote` or `state.tryOn` to open the matching overlay. Tapping a thumbnail takes that
 * piece out through the same toggle that the cards use. The bar also publishes its measured height
 * in `state.barHeight`, so that other code can make room for it.
 */
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { pieceImages } from '@/net/piece';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { useReserveFabCorner } from '@/ui/layout/fabCorner';
import { HStack } from '@/ui/layout/HStack';
import { useBottomPadding } from '@/ui/layout/insets';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import {
  selectedPieces,
  toggleSel,
  type PieceActionState,
  type PieceActions,
} from './pieceActions';
import { codeOf, type QuoteKind } from '../quote/enquiry';

/**
 * Limits the thumbnails only, not what is sent. With five pieces selected, three thumbnails and
 * "+2" appear, while the count says "5 selected" and a quotation still gets all five.
 */
const MAX_THUMBS = 3;

/** The bar's distance from the bottom, above the dock and the navigation bar. */
export const useBarBottom = () => useBottomPadding() + 12;

/** Bulk actions for the selected pieces. */
export function SelectionBar({
  state,
  actions,
}: {
  /**
   * Must be the same state object that `actions` was created with, otherwise the cards and this
   * bar would work on different selections.
   */
  state: PieceActionState;
  actions: PieceActions;
}) {
  const styles = useStyles(makeStyles);
  const { ink } = useTheme();
  const bottom = useBarBottom();
  useReserveFabCorner();
  // Sorted by numeric id, not by the order of the taps. The try-on button therefore opens the
  // piece with the lowest id.
  const pieces = selectedPieces(useStore(state.selection));
  // The document kinds that the portal has switched on, in this fixed order. `filter` also passes
  // an index and the array, which `on` ignores.
  const kinds = (['quotation', 'purchase_order'] as const).filter(actions.on);
  // Hands over the pieces as they are at the tap. Later ticks don't reach the open sheet, but
  // `removeSent` takes sent pieces out of both the sheet and the selection.
  const openQuote = (kind: QuoteKind) => state.quote.set({ kind, items: pieces, kinds });

  return (
    <View
      onLayout={({ nativeEvent }) => state.barHeight.set(nativeEvent.layout.height)}
      style={[styles.bar, { bottom }]}
    >
      <HStack gap={8}>
        {pieces.slice(0, MAX_THUMBS).map((piece) => (
          <Touchable
            key={piece.id}
            accessibilityLabel={`Remove ${codeOf(piece) || 'piece'}`}
            hitSlop={{ top: 9, bottom: 9 }}
            onPress={() => toggleSel(state, piece)}
            style={styles.thumb}
          >
            <SafeImage
              uri={sizedImageUrl(pieceImages(piece)[0], THUMB)}
              iconName="diamond-outline"
              iconSize={14}
              label=""
              style={styles.image}
            />
            <View style={styles.removeBadge}>
              <Icon name="close" size={10} color="#ffffff" />
            </View>
          </Touchable>
        ))}
        {pieces.length > MAX_THUMBS ? (
          <Text variant="label" tone="sub" weight="700">{`+${pieces.length - MAX_THUMBS}`}</Text>
        ) : null}
        <Text aria-live="polite" numberOfLines={1} variant="body" weight="700" style={styles.count}>
          {`${pieces.length} selected`}
        </Text>
        <Touchable
          accessibilityLabel="Clear selection"
          onPress={() => state.selection.set(new Map())}
          style={styles.clear}
        >
          <Text variant="label" tone="sub" weight="700">
            Clear
          </Text>
        </Touchable>
      </HStack>
      <HStack wrap gap={8}>
        {actions.on('tryon') ? (
          <IconButton
            icon="happy-outline"
            label="Try on selected"
            variant="raised"
            color={ink}
            onPress={() => state.tryOn.set(pieces[0] ?? null)}
          />
        ) : null}
        {actions.on('quotation') ? (
          <ActionButton
            title="Quotation"
            variant="outline"
            onPress={() => openQuote('quotation')}
            style={styles.button}
          />
        ) : null}
        {actions.on('purchase_order') ? (
          <ActionButton
            title="Purchase order"
            onPress={() => openQuote('purchase_order')}
            style={styles.button}
          />
        ) : null}
      </HStack>
    </View>
  );
}

/**
 * Used for the layout and for the size of the requested image, so both change together. The
 * component reads it only when it renders, by which time the module has been evaluated.
 */
const THUMB = 30;

/**
 * A function of the theme, since the border, surface and shadow depend on it. In a dark theme the
 * border has an alpha of 0.5 instead of 0.25, and the shadow is stronger.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    bar: {
      position: 'absolute',
      left: 12,
      right: 12,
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
    thumb: { width: THUMB, height: THUMB, marginRight: -2 },
    image: {
      width: THUMB,
      height: THUMB,
      borderRadius: 9,
      borderWidth: 1.5,
      borderColor: t.surface,
    },
    removeBadge: {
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
    count: { flex: 1, marginLeft: 4 },
    clear: { minHeight: 48, justifyContent: 'center', paddingHorizontal: 8 },
    button: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 8 },
  });
