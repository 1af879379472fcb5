import { useEffect, useRef } from 'react';

import { onOnline } from '@/platform/appState';

import type { Action } from '../buttons/useActionPress';

/** Tries again by itself what has failed, once the phone is back on the network. */
export function useOnReconnect(retry: Action | false | null | undefined) {
  const latest = useRef(retry);
  useEffect(() => void (latest.current = retry));
  const waits = !!retry;
  useEffect(() => {
    if (waits) return onOnline(() => void (latest.current && latest.current()));
  }, [waits]);
}
