/*
 * Shows the pieces in a scrolling list, two to a row in the grid and one in the list view, with a
 * specialist card among them when `rowsOf` adds one. The pieces are first turned into rows, and
 * the rows are what the list keys, draws and reports as visible. The card width is worked out here
 * once and handed down, so it has to agree with the gap and the side padding. Visible rows are
 * turned back into pieces before they are counted as impressions.
 */
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';

import { useImpressions } from '@/diagnostics/impressions';
import type { PieceRecord } from '@/net/piece';
import { useSafeWidth } from '@/ui/layout/insets';
import { usePullToRefresh } from '@/ui/layout/RefreshScrollView';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';
import { Reveal } from '@/ui/motion/Reveal';
import { View } from '@/ui/View';

import { STOCK_PAGE_SIZE } from './query';
import { rowKey, rowType, piecesOf, rowsOf, type Row } from './rows';
import { SpecialistCard } from './SpecialistCard';
import type { StockView } from './StockToolbar';
import type { PieceActions } from '../actions/pieceActions';
import { PieceCard } from '../card/PieceCard';
import { useResultList } from '../grid/useResultList';

const GAP = 10;

interface StockListProps {
  pieces: readonly PieceRecord[];
  query: string;
  view: StockView;
  actions: PieceActions;
  prices: boolean;
  header: ReactElement;
  /** Shown when there are no pieces. */
  empty: ReactElement;
  footer: ReactElement | null;
  /** Keeps the last row clear of the dock and the selection bar. */
  bottomPadding: number;
  onEndReached: () => void;
  onRefresh: () => unknown;
}

export function StockList(props: StockListProps) {
  const {
    pieces,
    query,
    view,
    actions,
    prices,
    header,
    empty,
    footer,
    bottomPadding,
    onEndReached,
    onRefresh,
  } = props;
  const { control, button } = usePullToRefresh(onRefresh);
  const safeWidth = useSafeWidth();
  // Caps the content on wide windows, then takes off a margin on each side.
  const contentWidth = Math.min(safeWidth, SCREEN_WIDTH) - 2 * SCREEN_MARGIN;
  // Two grid cards share the width less one gap: a content width of 358 gives (358 - 10) / 2 = 174
  // for each.
  const width = view === 'grid' ? (contentWidth - GAP) / 2 : contentWidth;
  const impressions = useImpressions('stock', ({ id }: PieceRecord) => id);

  const ref = useResultList<Row>(pieces, query);

  // The specialist card gets the same row style as the pieces, which gives it the same gap below.
  const renderItem = ({ item: row }: { item: Row }) =>
    row.kind === 'specialist' ? (
      <View style={styles.row}>
        <SpecialistCard />
      </View>
    ) : (
      <PieceRow {...row} a={actions} prices={prices} width={width} isList={view === 'list'} />
    );
  // The key remounts the list when the view changes, so no row laid out for one view is reused in
  // the other. The side padding is half of what the content leaves free, which centres it on wide
  // windows and equals the screen margin on narrow ones. A visible row may hold two pieces, so
  // `flatMap` gives each its own entry with the row's `isViewable`.
  return (
    <List
      key={view}
      ref={ref}
      data={rowsOf(pieces, view, actions.on('chat'))}
      keyExtractor={rowKey}
      getItemType={rowType}
      renderItem={renderItem}
      onEndReached={onEndReached}
      refreshControl={control}
      ListHeaderComponent={
        <>
          {button}
          {header}
        </>
      }
      ListFooterComponent={footer}
      ListEmptyComponent={empty}
      contentContainerStyle={{
        paddingHorizontal: (safeWidth - contentWidth) / 2,
        paddingBottom: bottomPadding,
      }}
      viewabilityConfig={impressions.viewabilityConfig}
      onViewableItemsChanged={({ viewableItems }) =>
        impressions.onViewableItemsChanged({
          viewableItems: viewableItems.flatMap(({ item, isViewable }) =>
            piecesOf(item).map((piece) => ({ ...piece, isViewable })),
          ),
        })
      }
    />
  );
}

interface PieceRowProps {
  /** The position of the left piece in the list. */
  index: number;
  left: PieceRecord;
  right?: PieceRecord;
  a: PieceActions;
  prices: boolean;
  width: number;
  isList: boolean;
}

/** Rows are recycled for other pieces, so this must hold no per-piece state. */
function PieceRow({ index, left, right, a, prices, width, isList }: PieceRowProps) {
  const cardProps = { a, priceVisible: prices, width, row: isList };
  // The remainder restarts the reveal index on each page: the piece at index `STOCK_PAGE_SIZE`
  // gets 0 again, so the index does not grow with the length of the list. The right piece comes
  // one after the left.
  return (
    <View style={styles.row}>
      <Reveal index={index % STOCK_PAGE_SIZE} style={styles.card}>
        <PieceCard it={left} {...cardProps} />
      </Reveal>
      {right ? (
        <Reveal index={(index + 1) % STOCK_PAGE_SIZE} style={styles.card}>
          <PieceCard it={right} {...cardProps} />
        </Reveal>
      ) : null}
    </View>
  );
}

/**
 * The gap between rows is padding inside the row, and equals the gap between cards that the width
 * calculation subtracts.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: GAP, paddingBottom: GAP },
  // Stretches the card to the height of its row.
  card: { flexDirection: 'row' },
});
