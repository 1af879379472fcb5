import { useState, type ReactElement } from 'react';
import { FlatList, Platform, StyleSheet, View, type FlatListProps } from 'react-native';

import { useSafeWidth } from '../layout/insets';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '../layout/Screen';

interface RailProps<Item> extends Pick<
  FlatListProps<Item>,
  'keyExtractor' | 'focusable' | 'ListFooterComponent' | 'onScroll'
> {
  items: readonly Item[];
  itemWidth: number;
  gap?: number;
  /** Comes to rest with an item at the left margin, one item per swipe. */
  snap?: boolean;
  renderItem: (item: Item, index: number) => ReactElement;
}

/**
 * A virtualised horizontal row of equally wide items, which runs to the screen's edges. One without
 * buttons needs `focusable`, so that a keyboard can scroll it.
 */
export function Rail<Item>({
  items,
  itemWidth,
  gap = 12,
  snap = false,
  renderItem,
  onScroll,
  keyExtractor = (_, index) => String(index),
  ...rest
}: RailProps<Item>) {
  const width = useContentWidth();
  const step = itemWidth + gap;
  // Most rails are never swiped: until then, one renders little more than what is in view.
  const [hasMoved, setHasMoved] = useState(false);
  return (
    <FlatList
      horizontal
      data={items}
      keyExtractor={keyExtractor}
      // The gap is part of the cell, so that the list's spacers have the right width.
      renderItem={({ item, index }) => (
        <View style={[styles.cell, { width: index < items.length - 1 ? step : itemWidth }]}>
          {renderItem(item, index)}
        </View>
      )}
      getItemLayout={(_, index) => ({ index, length: step, offset: SCREEN_MARGIN + step * index })}
      initialNumToRender={Math.ceil(width / step)}
      windowSize={hasMoved ? 5 : 1.5}
      onScroll={(event) => {
        setHasMoved(true);
        onScroll?.(event);
      }}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.content}
      {...(snap && snapProps(step))}
      {...rest}
    />
  );
}

/** A browser knows only CSS scroll snapping, which `pagingEnabled` turns on. */
const snapProps = (step: number) =>
  Platform.OS === 'web'
    ? { pagingEnabled: true, style: { scrollPaddingLeft: SCREEN_MARGIN } as object }
    : ({ snapToInterval: step, decelerationRate: 'fast', disableIntervalMomentum: true } as const);

/** The width of a screen's content column, margins included. */
export const useContentWidth = () => Math.min(useSafeWidth(), SCREEN_WIDTH);

/** Two cards, and enough of the third to show that there is one. */
export const useRailCardWidth = () => Math.round((useContentWidth() - 40) / 2.1);

const styles = StyleSheet.create({
  content: { paddingHorizontal: SCREEN_MARGIN },
  cell: { flexGrow: 1, flexDirection: 'row' },
});
