import { FlashList } from '@shopify/flash-list';
import { Fragment, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { ActionButton } from './ActionButton';
import { FeedbackState, type FeedbackStateProps } from './FeedbackState';
import { GlowSpinner } from './GlowSpinner';
import { useBottomRoom } from './insets';
import { usePull } from './Pull';
import { PAGE_MARGIN } from './Screen';
import { Text } from './Text';
import { useBackOnline } from './useBackOnline';
import type { Pages } from './usePages';
import { View } from './View';

interface LongListProps<Item> {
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
export function LongList<Item>({
  pages,
  row,
  idOf,
  empty,
  header,
  gap = 10,
  style,
}: LongListProps<Item>) {
  const { control, button } = usePull(pages.reload);
  const paddingBottom = useBottomRoom() + 32;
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
        if (!pages.moreError) void pages.more();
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
  growing,
  moreError,
  more,
}: Pick<Pages<never>, 'growing' | 'moreError' | 'more'>) {
  const { primary, sub } = useTheme();
  useBackOnline(moreError !== null && more);
  if (growing) return <GlowSpinner color={primary} style={styles.next} />;
  if (!moreError) return null;
  return (
    <View aria-live="polite" style={styles.next}>
      <Text style={[styles.problem, { color: sub }]}>{moreError}</Text>
      <ActionButton title="Try again" variant="outline" onPress={more} />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: PAGE_MARGIN, paddingTop: 8 },
  empty: { paddingTop: 64 },
  next: { alignSelf: 'center', marginVertical: 16, gap: 10 },
  problem: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
