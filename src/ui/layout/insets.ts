import { createContext, use } from 'react';
import { useWindowDimensions } from 'react-native';

import { useInsets } from '@/platform/safeArea';
import { topInset } from '@/theme/insets';

/** The status bar's height plus `extra`. Unlike `topInset`, it follows rotation. */
export const useTopInset = (extra = 0): number => (useInsets().top || topInset()) + extra;

/** The bottom safe-area inset, but no less than `minimum`. */
export const useBottomInset = (minimum = 0): number => Math.max(minimum, useInsets().bottom);

/** Padding that clears the navigation bar and the camera cutout in landscape. */
export function useSidePadding() {
  const { left, right } = useInsets();
  return { paddingLeft: left, paddingRight: right };
}

/** Padding that clears every edge, plus `extra`: for a full-screen modal or a screen without bars. */
export function useSafePadding(extra = 0) {
  const { top, right, bottom, left } = useInsets();
  return {
    paddingTop: top + extra,
    paddingRight: right + extra,
    paddingBottom: bottom + extra,
    paddingLeft: left + extra,
  };
}

/** The width that a screen has: the window's, less the side insets. */
export function useSafeWidth(): number {
  const { left, right } = useInsets();
  return useWindowDimensions().width - left - right;
}

/** Height of whatever floats over the bottom of the screen, such as the tab bar. */
export const BottomOverlayContext = createContext(0);

/** Bottom padding that keeps content clear of the safe area and any overlay. */
export const useBottomPadding = () => Math.max(useBottomInset(), use(BottomOverlayContext));
