import { useEffect, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';

import { useTheme } from '@/theme/current';

/** Pages of one width side by side: which of them is in sight, and how to turn to another. */
export function useGallery(count: number, width: number) {
  const [turned, turn] = useState(0);
  const [pages] = useState(createPages);
  const { reducedEffects } = useTheme();
  const at = Math.min(turned, Math.max(0, count - 1));
  const go = (to: number) => pages.show(to, width, !reducedEffects && Math.abs(to - at) === 1);

  // Turning the phone makes the pages wider; the same one stays in sight.
  useEffect(() => void pages.widen(width), [pages, width]);

  return {
    at,
    /** For the `ref` of the scrolling view. */
    hold: pages.hold,
    go,
    /** One on or one back, and round at the ends. */
    step: (by: 1 | -1) => go((at + by + count) % count),
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      turn(pages.scrolled(nativeEvent.contentOffset.x, width)),
  };
}

export type Gallery = ReturnType<typeof useGallery>;

function createPages() {
  let view: ScrollView | null = null;
  let at = 0;
  const show = (to: number, width: number, animated: boolean) =>
    view?.scrollTo({ x: to * width, animated });
  return {
    hold: (held: ScrollView | null) => void (view = held),
    show,
    // The first one stands at 0 whatever its width, and scrolling would measure the whole page.
    widen: (width: number) => at > 0 && show(at, width, false),
    scrolled: (x: number, width: number) => (at = Math.round(x / width)),
  };
}
