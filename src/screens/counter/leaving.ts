/** An order takes many scans, so a slip must not lose it. */
import { useEffect, useEffectEvent, useState } from 'react';

import { onSession } from '@/context/session/events';
import { identity, session } from '@/context/session/session';
import { useStoreSlice } from '@/lib/store';
import { onBackKey } from '@/platform/backKey';
import { confirm } from '@/platform/confirm';
import { useIsFocused } from '@/ui/navigation/nav';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';

import { createCounter, useCounter, type Counter, type CounterMode } from './counter';

/** The counter closed last. With pieces, nobody was asked: a notification has opened a tab. */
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

/** For the back button. Both this and the back key ask first while pieces are selected. */
export function useLeave() {
  const goBack = useBackOrMain();
  const isFocused = useIsFocused();
  const { selection } = useCounter();
  const hasPieces = useStoreSlice(selection.state, ({ pieces }) => Object.keys(pieces).length > 0);

  async function leave() {
    const isConfirmed =
      !hasPieces ||
      (await confirm('Leave the counter?', 'The selected pieces will be lost.', {
        yes: 'Leave',
        no: 'Stay',
        destructive: true,
      }));
    if (!isConfirmed) return;
    selection.clear();
    goBack();
  }

  const onKey = useEffectEvent(() => {
    void leave();
    return true;
  });
  useEffect(() => (isFocused && hasPieces ? onBackKey(onKey) : undefined), [isFocused, hasPieces]);
  return leave;
}
