import type { ListRenderItem } from '@shopify/flash-list';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';

import { List, type ListProps } from './List';
import { ActionButton } from '../buttons/ActionButton';
import { useOnReconnect } from '../data/useOnReconnect';
import type { Pages } from '../data/usePages';
import { FeedbackState, type FeedbackStateProps } from '../feedback/FeedbackState';
import { GlowSpinner } from '../feedback/GlowSpinner';
import { useBottomPadding } from '../layout/insets';
import { usePullToRefresh } from '../layout/RefreshScrollView';
import { SCREEN_MARGIN } from '../layout/Screen';
import { Text } from '../Text';
import { View } from '../View';

type ManagedProp =
  | 'data'
  | 'onEndReached'
  | 'refreshControl'
  | 'ListHeaderComponent'
  | 'ListHeaderComponentStyle'
  | 'ListEmptyComponent'
  | 'ListFooterComponent';

interface PagedListProps<Item> extends Omit<ListProps<Item>, ManagedProp> {
  /** From `usePages`. */
  pages: Pages<Item>;
  renderItem: ListRenderItem<Item>;
  keyExtractor: (item: Item, index: number) => string;
  /** Shown when the list loaded and has no items. */
  empty: Pick<FeedbackStateProps, 'title' | 'message' | 'icon' | 'children'>;
  ListHeaderComponent?: ReactNode;
  /** Between rows, and between columns. */
  gap?: number;
}

/**
 * A `List` for `usePages`, with pull to refresh, the loading, error and empty states, and a retry
 * for a failed next page. It fills a `<Screen scroll={false}>`.
 */
export function PagedList<Item>({
  pages,
  renderItem,
  keyExtractor,
  empty,
  ListHeaderComponent,
  gap = 10,
  numColumns = 1,
  contentContainerStyle,
  ...props
}: PagedListProps<Item>) {
  const { control, button } = usePullToRefresh(pages.reload);
  const paddingBottom = useBottomPadding() + 32;
  // Every cell has half the gap on each side, which keeps the columns equally wide.
  const gutter = numColumns > 1 ? gap / 2 : 0;
  return (
    <List
      onEndReachedThreshold={0.6}
      {...props}
      data={pages.items}
      numColumns={numColumns}
      keyExtractor={keyExtractor}
      renderItem={(info) => (
        // The key stops a recycled cell from passing its state on to another item.
        <View
          key={keyExtractor(info.item, info.index)}
          style={{ flexGrow: 1, paddingHorizontal: gutter, paddingBottom: gap }}
        >
          {renderItem(info)}
        </View>
      )}
      onEndReached={() => {
        // Scrolling does not retry a failed page; the footer does.
        if (!pages.loadMoreError) void pages.loadMore();
      }}
      refreshControl={control}
      ListHeaderComponent={
        <View style={{ paddingHorizontal: gutter }}>
          {button}
          {ListHeaderComponent}
        </View>
      }
      ListEmptyComponent={<FeedbackState state={pages.state} onRetry={pages.reload} {...empty} />}
      ListFooterComponent={<LoadMoreFooter {...pages} />}
      contentContainerStyle={StyleSheet.flatten([
        { paddingHorizontal: SCREEN_MARGIN - gutter, paddingTop: 8, paddingBottom },
        contentContainerStyle,
      ])}
    />
  );
}

function LoadMoreFooter({
  loadingMore,
  loadMoreError,
  loadMore,
}: Pick<Pages<never>, 'loadingMore' | 'loadMoreError' | 'loadMore'>) {
  const { primary } = useTheme();
  useOnReconnect(loadMoreError !== null && loadMore);
  if (loadingMore) return <GlowSpinner color={primary} style={styles.footer} />;
  if (!loadMoreError) return null;
  return (
    <View style={styles.footer}>
      <Text role="alert" variant="small" tone="sub" style={styles.error}>
        {loadMoreError}
      </Text>
      <ActionButton title="Try again" variant="outline" onPress={loadMore} />
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { alignSelf: 'center', marginVertical: 16, gap: 10 },
  error: { textAlign: 'center' },
});
