/** The bottom right corner, where the chat button floats unless a screen reserves the space. */
import { useEffect } from 'react';

import { createStore, useStore } from '@/lib/store';

import { useIsFocused } from '../navigation/nav';

const reservations = createStore(0);

/** For bottom bars: hides the chat button while the calling screen is focused. */
export function useReserveFabCorner() {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    reservations.set(reservations.get() + 1);
    return () => reservations.set(reservations.get() - 1);
  }, [isFocused]);
}

export const useIsFabCornerFree = () => useStore(reservations) === 0;
