import { useEffect, useRef } from 'react';

import { isForeground } from '@/platform/appState';

import { useIsFocused } from '../navigation/nav';

/** Does something again and again, only while the page is on top and the app in front. */
export function usePolling(milliseconds: number, task: () => void) {
  const focused = useIsFocused();
  const latest = useRef(task);
  useEffect(() => void (latest.current = task));
  useEffect(() => {
    if (!focused) return;
    const timer = setInterval(() => isForeground() && latest.current(), milliseconds);
    return () => clearInterval(timer);
  }, [focused, milliseconds]);
}
