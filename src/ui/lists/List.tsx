import { FlashList, type FlashListProps } from '@shopify/flash-list';

export type ListProps<Item> = FlashListProps<Item>;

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
      {...props}
    />
  );
}
