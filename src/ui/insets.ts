import { use } from 'react';
import { initialWindowMetrics, SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** The height of the phone's own bar at the bottom, or the least space wanted there. */
export function useBottomInset(least = 0): number {
  const insets = use(SafeAreaInsetsContext) ?? initialWindowMetrics?.insets;
  return Math.max(least, insets?.bottom ?? 0);
}
