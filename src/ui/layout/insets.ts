import { createContext, use } from 'react';
import { initialWindowMetrics, SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** The height of the phone's own bar at the bottom, or the least space wanted there. */
export function useBottomInset(least = 0): number {
  const insets = use(SafeAreaInsetsContext) ?? initialWindowMetrics?.insets;
  return Math.max(least, insets?.bottom ?? 0);
}

/** How much of the page's lower edge lies under what floats there, such as the main screen's dock. */
export const BottomOverlayContext = createContext(0);

/** The room that the end of a page and its footer keep clear, so that nothing lies over them. */
export const useBottomPadding = () => Math.max(useBottomInset(), use(BottomOverlayContext));
