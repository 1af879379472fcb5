import type { ReactElement, ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { useImpressions } from '@/diagnostics/impressions';
import type { PieceRecord } from '@/net/piece';
import { ON_DRAG } from '@/ui/keyboard';
import { useBottomPadding, useSafeWidth } from '@/ui/layout/insets';
import { SCREEN_WIDTH } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';
import { View } from '@/ui/View';

import { useResultList } from './useResultList';
import type { PieceActions } from '../actions/pieceActions';
import { PieceCard } from '../card/PieceCard';

export const GRID_MARGIN = 14;
const GAP = 12;
/** Keeps the last row clear of the selection bar. */
const END_SPACE = 116;

interface PieceGridProps<Piece> {
  /** Identifies the list in impressions. */
  list: string;
  pieces: readonly Piece[];
  /** Changes when other pieces are loaded, as opposed to more of them. */
  result?: unknown;
  actions: PieceActions;
  priceVisible: boolean;
  columns?: number;
  header?: ReactNode;
  empty?: ReactNode;
  footer?: ReactNode;
  /** Rendered over a piece's card. */
  renderBadge?: (piece: Piece) => ReactElement | null;
  onEndReached?: () => void;
}

/** A virtualised grid of storefront pieces. It fills a `<Screen scroll={false}>`. */
export function PieceGrid<Piece extends PieceRecord>({
  list,
  pieces,
  result,
  actions,
  priceVisible,
  columns = 2,
  header,
  empty,
  footer,
  renderBadge,
  onEndReached,
}: PieceGridProps<Piece>) {
  const { money } = useCurrency();
  const impressions = useImpressions(list, ({ id }: Piece) => id);
  const ref = useResultList<Piece>(pieces, result);
  const paddingBottom = useBottomPadding() + END_SPACE;
  const rowWidth = Math.min(useSafeWidth(), SCREEN_WIDTH) - 2 * GRID_MARGIN;
  const width = Math.floor((rowWidth - GAP * (columns - 1)) / columns);
  const a = { ...actions, money };
  return (
    <List
      key={columns}
      ref={ref}
      data={pieces}
      numColumns={columns}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => (
        <View style={styles.cell}>
          <PieceCard
            it={item}
            a={a}
            priceVisible={priceVisible}
            width={width}
            compact={columns > 2}
          />
          {renderBadge?.(item)}
        </View>
      )}
      ListHeaderComponent={<View style={[styles.inset, styles.header]}>{header}</View>}
      ListEmptyComponent={<View style={styles.inset}>{empty}</View>}
      ListFooterComponent={<View style={styles.inset}>{footer}</View>}
      keyboardDismissMode={ON_DRAG}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.6}
      contentContainerStyle={{ paddingHorizontal: GRID_MARGIN - GAP / 2, paddingBottom }}
      {...impressions}
    />
  );
}

// Every cell has half the gap on each side, which keeps the columns equally wide.
const styles = StyleSheet.create({
  cell: { flexGrow: 1, flexDirection: 'row', paddingHorizontal: GAP / 2, paddingBottom: GAP },
  inset: { paddingHorizontal: GAP / 2 },
  header: { paddingBottom: 6 },
});
