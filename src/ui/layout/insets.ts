import { createContext, use } from 'react';
import { initialWindowMetrics, SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** The bottom safe-area inset, but no less than `minimum`. */
export function useBottomInset(minimum = 0): number {
  const insets = use(SafeAreaInsetsContext) ?? initialWindowMetrics?.insets;
  return Math.max(minimum, insets?.bottom ?? 0);
}

/** Height of whatever floats over the bottom of the screen, such as the tab bar. */
export const BottomOverlayContext = createContext(0);

/** Bottom padding that keeps content clear of the safe area and any overlay. */
export const useBottomPadding = () => Math.max(useBottomInset(), use(BottomOverlayContext));
