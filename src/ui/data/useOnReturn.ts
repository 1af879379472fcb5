import { useEffect, useEffectEvent, useState } from 'react';

import { onReturn, onSignIn } from '@/context/reloadEvents';
import { isStale, toDay } from '@/lib/dates';

interface Refreshable {
  /** Reloads stale data without showing a loading state. */
  refresh: () => unknown;
  /** Reloads after a sign-in, since another user may see other data. */
  reloadForUser: () => unknown;
}

/** Keeps what a store has loaded up to date. */
export function useRefresh({ refresh, reloadForUser }: Refreshable) {
  useEffect(() => onReturn(refresh), [refresh]);
  useEffect(() => onSignIn(reloadForUser), [reloadForUser]);
}

/**
 * Calls `refresh` when the app comes back, at most every ten minutes. `useLoad` and `usePages` do
 * this by themselves.
 */
export function useOnReturn(refresh: () => unknown) {
  const onStale = useEffectEvent(refresh);
  useEffect(() => {
    let since = Date.now();
    return onReturn(() => {
      if (!isStale(since)) return;
      since = Date.now();
      onStale();
    });
  }, []);
}

/** The current day, "YYYY-MM-DD"; it changes when the app comes back on a later day. */
export function useToday(): string {
  const [today, setToday] = useState(() => toDay(new Date()));
  useEffect(() => onReturn(() => setToday(toDay(new Date()))), []);
  return today;
}
