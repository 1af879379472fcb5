import { useEffect, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';

import { useTheme } from '@/theme/current';

/** The state of a horizontal pager: the current index, and ways to change it. */
export function useGallery(count: number, width: number) {
  const [scrolledIndex, setScrolledIndex] = useState(0);
  const [pager] = useState(createPager);
  const { reducedEffects } = useTheme();
  const index = Math.min(scrolledIndex, Math.max(0, count - 1));
  const goTo = (to: number) => pager.show(to, width, !reducedEffects && Math.abs(to - index) === 1);

  // Keep the current slide in view when the width changes, as on rotation.
  useEffect(() => void pager.resize(width), [pager, width]);

  return {
    index,
    scrollRef: pager.scrollRef,
    goTo,
    /** Moves by one slide, wrapping around. */
    step: (delta: 1 | -1) => goTo((index + delta + count) % count),
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      setScrolledIndex(pager.scrolled(nativeEvent.contentOffset.x, width)),
  };
}

export type Gallery = ReturnType<typeof useGallery>;

function createPager() {
  let view: ScrollView | null = null;
  let index = 0;
  const show = (to: number, width: number, animated: boolean) =>
    view?.scrollTo({ x: to * width, animated });
  return {
    scrollRef: (node: ScrollView | null) => void (view = node),
    show,
    // Slide 0 needs no scroll, which would force a layout pass.
    resize: (width: number) => index > 0 && show(index, width, false),
    scrolled: (x: number, width: number) => (index = Math.round(x / width)),
  };
}
