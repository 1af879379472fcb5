import { FlashList } from '@shopify/flash-list';
import { Fragment, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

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

interface PagedListProps<Item> {
  /** From `usePages`. */
  pages: Pages<Item>;
  row: (item: Item, index: number) => ReactElement;
  idOf: (item: Item) => string | number;
  /** What the page says of an answer that held nothing. */
  empty: Pick<FeedbackStateProps, 'title' | 'message' | 'icon' | 'children'>;
  /** Scrolls with the rows, above them. */
  header?: ReactNode;
  gap?: number;
  style?: StyleProp<ViewStyle>;
}

/**
 * All rows of a list that grows, whatever their number: pulled down it loads again, further pages
 * come by themselves, and one that failed can be tried again. It fills a `<Screen scroll={false}>`.
 */
export function PagedList<Item>({
  pages,
  row,
  idOf,
  empty,
  header,
  gap = 10,
  style,
}: PagedListProps<Item>) {
  const { control, button } = usePullToRefresh(pages.reload);
  const paddingBottom = useBottomPadding() + 32;
  return (
    <FlashList
      data={pages.items}
      keyExtractor={(item) => String(idOf(item))}
      renderItem={({ item, index }) => (
        // The list draws its rows again with other items: what a row holds must not pass to them.
        <Fragment key={idOf(item)}>
          <View style={{ paddingBottom: gap }}>{row(item, index)}</View>
        </Fragment>
      )}
      onEndReached={() => {
        // A failed page waits for the person.
        if (!pages.loadMoreError) void pages.loadMore();
      }}
      onEndReachedThreshold={0.6}
      refreshControl={control}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      ListHeaderComponent={
        <>
          {button}
          {header}
        </>
      }
      ListEmptyComponent={
        <FeedbackState state={pages.state} onRetry={pages.reload} {...empty} style={styles.empty} />
      }
      ListFooterComponent={<NextPage {...pages} />}
      contentContainerStyle={{ ...StyleSheet.flatten([styles.content, style]), paddingBottom }}
    />
  );
}

function NextPage({
  loadingMore,
  loadMoreError,
  loadMore,
}: Pick<Pages<never>, 'loadingMore' | 'loadMoreError' | 'loadMore'>) {
  const { primary, sub } = useTheme();
  useOnReconnect(loadMoreError !== null && loadMore);
  if (loadingMore) return <GlowSpinner color={primary} style={styles.next} />;
  if (!loadMoreError) return null;
  return (
    <View aria-live="polite" style={styles.next}>
      <Text style={[styles.problem, { color: sub }]}>{loadMoreError}</Text>
      <ActionButton title="Try again" variant="outline" onPress={loadMore} />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: SCREEN_MARGIN, paddingTop: 8 },
  empty: { paddingTop: 64 },
  next: { alignSelf: 'center', marginVertical: 16, gap: 10 },
  problem: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
