import { FlashList } from '@shopify/flash-list';
import type { ReactElement, ReactNode } from 'react';
import type { RefreshControlProps, ViewabilityConfig } from 'react-native';

export interface ListProps<Row> {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  /** Rows of one kind can take each other's place as the list scrolls. */
  kindOf?: (row: Row) => string;
  /** Draws a row, also in the place of another: what it shows must come from the row alone. */
  draw: (row: Row) => ReactElement;
  header?: ReactNode;
  footer?: ReactElement | null;
  /** In place of the rows, when there are none. */
  empty?: ReactElement | null;
  /** The end comes within this part of the window's height. */
  onNearEnd?: () => void;
  near?: number;
  /** From `useImpressions`. */
  seen?: {
    viewabilityConfig: ViewabilityConfig;
    onViewableItemsChanged: (info: { viewableItems: RowInView<Row>[] }) => void;
  };
  /** From `usePull`. */
  refreshControl?: ReactElement<RefreshControlProps>;
  /** Room at both sides, and below the last row. */
  side?: number;
  below?: number;
}

export interface RowInView<Row> {
  item: Row;
  index?: number | null;
  isViewable?: boolean;
}

/** The rows of a list of any length; only those near the window are drawn. */
export function List<Row>(props: ListProps<Row>) {
  const { rows, keyOf, kindOf, draw, header, footer, empty, onNearEnd, near = 0.4, seen } = props;
  return (
    <FlashList
      {...seen}
      data={rows}
      keyExtractor={keyOf}
      getItemType={kindOf}
      renderItem={({ item }) => draw(item)}
      onEndReached={onNearEnd}
      onEndReachedThreshold={near}
      refreshControl={props.refreshControl}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      ListHeaderComponent={<>{header}</>}
      ListFooterComponent={footer}
      ListEmptyComponent={empty}
      contentContainerStyle={{ paddingHorizontal: props.side, paddingBottom: props.below }}
    />
  );
}
