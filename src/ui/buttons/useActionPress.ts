import { useEffect, useRef, useState } from 'react';

import { showAlert } from '@/platform/alerts';

/** What a press does. While a promise that it answers is pending, the press is busy. */
export type Action = () => unknown;

const isPromise = (value: unknown): value is PromiseLike<unknown> =>
  typeof (value as PromiseLike<unknown> | null)?.then === 'function';

const tellFailure = () =>
  showAlert(
    'Action could not be completed',
    'Please try again. If the problem continues, contact support.',
  );

/** A press that runs one at a time and tells of a failure, unless the page has gone by then. */
export function useActionPress(
  action: Action | null | undefined,
  disabled = false,
  onError: (failure: unknown) => void = tellFailure,
) {
  const [busy, setBusy] = useState(false);
  const running = useRef(false);
  const mounted = useRef(false);

  useEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
    };
  }, []);

  const press = async () => {
    if (disabled || running.current || !action) return;
    running.current = true;
    let tell = () => {};
    try {
      const outcome = action();
      if (isPromise(outcome)) {
        setBusy(true);
        await outcome;
      }
    } catch (failure) {
      tell = () => onError(failure);
    }
    running.current = false;
    setBusy(false);
    if (mounted.current) tell();
  };

  return { press, busy };
}
