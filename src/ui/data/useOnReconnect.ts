import { useEffect, useEffectEvent } from 'react';

import { onOnline } from '@/platform/appState';

import type { Action } from '../buttons/useActionPress';

/** Calls `retry` when the device comes back online; pass a falsy value while nothing has failed. */
export function useOnReconnect(retry: Action | false | null | undefined) {
  const onReconnect = useEffectEvent(() => void (retry && retry()));
  const enabled = !!retry;
  useEffect(() => {
    if (enabled) return onOnline(() => onReconnect());
  }, [enabled]);
}
