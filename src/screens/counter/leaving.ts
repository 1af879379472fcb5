/** How an order ends: with the back button or key, or when somebody else signs in. */
import { useEffect, useState } from 'react';

import { onSession } from '@/context/session/events';
import { identity, session } from '@/context/session/session';
import { onBackKey } from '@/platform/backKey';
import { useIsFocused } from '@/ui/navigation/nav';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';

import { createCounter, useCounter, type Counter, type CounterMode } from './counter';

/** The counter closed last. It still has pieces if a sign-in or a notification closed it. */
let interrupted: { counter: Counter; user: string | null } | null = null;

/** The screen's counter. An interrupted order continues, unless somebody else has signed in. */
export function useOwnCounter(mode: CounterMode): Counter {
  const [counter] = useState(() =>
    interrupted?.user === identity() && interrupted.counter.selection.list().length
      ? interrupted.counter
      : createCounter(mode),
  );
  useEffect(() => {
    interrupted = null;
    let user = identity();
    let earlierUser: string | null = null;
    const unsubscribes = [
      session.subscribe(() => {
        const next = identity() ?? user;
        if (next !== user) earlierUser = user;
        user = next;
      }),
      // The counter can stay open while somebody else signs in. What was scanned before the first
      // sign-in is theirs, whoever used the phone last.
      onSession('newUser', () => earlierUser && counter.selection.clear()),
    ];
    return () => {
      unsubscribes.forEach((unsubscribe) => unsubscribe());
      interrupted = { counter, user };
    };
  }, [counter]);
  return counter;
}

/** For the back button. Leaving with it or with the back key ends the order. */
export function useLeave() {
  const goBack = useBackOrMain();
  const isFocused = useIsFocused();
  const { selection } = useCounter();
  useEffect(() => {
    if (!isFocused) return;
    return onBackKey(() => {
      // Also without pieces: a code that is still being looked up may add one.
      selection.clear();
      return false;
    });
  }, [isFocused, selection]);
  return () => {
    selection.clear();
    goBack();
  };
}
