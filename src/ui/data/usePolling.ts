import { useEffect, useEffectEvent } from 'react';

import { isForeground } from '@/platform/appState';

import { useIsFocused } from '../navigation/nav';

/** Runs `task` at an interval, while the screen is focused and the app is in the foreground. */
export function usePolling(intervalMs: number, task: () => void) {
  const focused = useIsFocused();
  const onTick = useEffectEvent(task);
  useEffect(() => {
    if (!focused) return;
    const timer = setInterval(() => isForeground() && onTick(), intervalMs);
    return () => clearInterval(timer);
  }, [focused, intervalMs]);
}
