import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef } from 'react';

/**
 * Returns the ref of a `List` of pieces. `result` changes when other pieces are loaded, as opposed
 * to more of them: the list then goes back to its top, unless its first piece is in sight.
 */
export function useResultList<Item>(pieces: readonly unknown[], result: unknown) {
  const ref = useRef<FlashListRef<Item>>(null);
  useEffect(() => {
    const list = ref.current;
    if (list && list.getAbsoluteLastScrollOffset() > list.getFirstItemOffset())
      list.scrollToOffset({ offset: 0, animated: false, skipFirstItemOffset: true });
  }, [result]);
  // FlashList doesn't report new pieces at positions that were already visible. It is asked after
  // this render, when it knows the new data.
  useEffect(() => {
    const timer = setTimeout(() => ref.current?.recomputeViewableItems());
    return () => clearTimeout(timer);
  }, [pieces]);
  return ref;
}
