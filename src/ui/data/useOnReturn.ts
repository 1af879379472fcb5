import { useEffect, useEffectEvent, useState } from 'react';

import { onReturn, onSignIn } from '@/context/reloadEvents';
import { isStale, toDay } from '@/lib/dates';

interface Refreshable {
  /** Loads again what has grown old, without a sign of it. */
  refresh: () => unknown;
  /** Loads again for whoever has just signed in: they may see other things than before. */
  reloadForUser: () => unknown;
}

/** Keeps what a store has loaded up to date. */
export function useRefresh({ refresh, reloadForUser }: Refreshable) {
  useEffect(() => onReturn(refresh), [refresh]);
  useEffect(() => onSignIn(reloadForUser), [reloadForUser]);
}

/**
 * For data that `useLoad` and `usePages` don't hold (these do it by themselves): calls `refresh`
 * when the app comes back, unless that or the component's mounting is under ten minutes ago.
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
