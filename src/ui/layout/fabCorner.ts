/** The lower right corner of the window, where the chat bubble floats unless a page needs the place. */
import { useEffect } from 'react';

import { createStore, useStore } from '@/lib/store';

import { useIsFocused } from '../navigation/nav';

const takers = createStore(0);

/** For a bar at the page's lower edge: the bubble makes way while the bar is in sight. */
export function useCorner() {
  const isInSight = useIsFocused();
  useEffect(() => {
    if (!isInSight) return;
    takers.set(takers.get() + 1);
    return () => takers.set(takers.get() - 1);
  }, [isInSight]);
}

export const useIsCornerFree = () => useStore(takers) === 0;
