import { useEffect, useEffectEvent, useState } from 'react';

import { identity, session } from '@/context/session/session';
import { isStale, toDay } from '@/lib/dates';
import { createEmitter } from '@/lib/emitter';
import { onForeground, onOnline } from '@/platform/appState';

const returns = createEmitter<[hasSignedIn?: boolean]>();
let started = false;

/** Calls back each time the app returns to the foreground or comes back online, or a user signs in. */
export function onReturn(listener: (hasSignedIn?: boolean) => void): () => void {
  // One subscription for all: each costs the phone a native call.
  if (!started) {
    started = true;
    onForeground(() => returns.emit());
    onOnline(() => returns.emit());
    let user = identity();
    session.subscribe(() => {
      const last = user;
      user = identity();
      if (user && user !== last) returns.emit(true);
    });
  }
  return returns.subscribe(listener);
}

/** For what `useLoad` doesn't hold: an expired session may have been refused it. */
export const onSignIn = (listener: () => unknown) =>
  onReturn((hasSignedIn) => void (hasSignedIn && listener()));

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
