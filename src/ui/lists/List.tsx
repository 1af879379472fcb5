import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';

export type ListProps<Item> = FlashListProps<Item> & { ref?: React.Ref<FlashListRef<Item>> };

// By default FlashList follows the first visible row, so a list jumps when its search is cleared.
const KEEP_OFFSET = { disabled: true };

/**
 * FlashList with the app's defaults. It recycles rows, so state inside a row outlives its item.
 * For a list that loads page by page, use `PagedList`.
 */
export function List<Item>(props: ListProps<Item>) {
  return (
    <FlashList
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      onEndReachedThreshold={0.4}
      maintainVisibleContentPosition={KEEP_OFFSET}
      {...props}
    />
  );
}
