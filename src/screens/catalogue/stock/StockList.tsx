import type { ReactElement } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { useImpressions } from '@/diagnostics/impressions';
import { usePullToRefresh } from '@/ui/layout/RefreshScrollView';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';
import { View } from '@/ui/View';

import type { PieceActions } from '../actions';
import type { PieceRecord } from '../piece';
import { PieceCard } from '../PieceCard';
import { keyOf, kindOf, piecesOf, rowsOf, type Row } from './rows';
import { SpecialistCard } from './SpecialistCard';
import type { StockView } from './StockTools';

const GAP = 10;

interface StockListProps {
  pieces: readonly PieceRecord[];
  view: StockView;
  actions: PieceActions;
  prices: boolean;
  header: ReactElement;
  /** In place of the pieces. */
  empty: ReactElement;
  footer: ReactElement | null;
  /** Room below the last row for what lies over the list. */
  below: number;
  onEnd: () => void;
  onRefresh: () => unknown;
}

export function StockList(props: StockListProps) {
  const { pieces, view, actions, prices, header, empty, footer, below, onEnd, onRefresh } = props;
  const { control, button } = usePullToRefresh(onRefresh);
  const window = useWindowDimensions();
  const content = Math.min(window.width, SCREEN_WIDTH) - 2 * SCREEN_MARGIN;
  const width = view === 'grid' ? (content - GAP) / 2 : content;
  const seen = useImpressions('stock', ({ id }: PieceRecord) => id);

  const draw = (row: Row) =>
    row.kind === 'specialist' ? (
      <View style={styles.row}>
        <SpecialistCard />
      </View>
    ) : (
      <PieceRow {...row} a={actions} prices={prices} width={width} isList={view === 'list'} />
    );
  return (
    <List
      key={view}
      rows={rowsOf(pieces, view, actions.on('chat'))}
      keyOf={keyOf}
      kindOf={kindOf}
      draw={draw}
      onNearEnd={onEnd}
      refreshControl={control}
      header={
        <>
          {button}
          {header}
        </>
      }
      footer={footer}
      empty={empty}
      side={(window.width - content) / 2}
      below={below}
      seen={{
        viewabilityConfig: seen.viewabilityConfig,
        onViewableItemsChanged: ({ viewableItems }) =>
          seen.onViewableItemsChanged({
            viewableItems: viewableItems.flatMap(({ item, isViewable }) =>
              piecesOf(item).map((piece) => ({ ...piece, isViewable })),
            ),
          }),
      }}
    />
  );
}

interface PieceRowProps {
  left: PieceRecord;
  right?: PieceRecord;
  at: number;
  a: PieceActions;
  prices: boolean;
  width: number;
  isList: boolean;
}

/** The list draws a row again with other pieces as it scrolls; nothing here may belong to one. */
function PieceRow({ left, right, a, prices, width, isList }: PieceRowProps) {
  const look = { a, priceVisible: prices, width, row: isList };
  return (
    <View style={styles.row}>
      <PieceCard it={left} {...look} />
      {right ? <PieceCard it={right} {...look} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: GAP, paddingBottom: GAP },
});
