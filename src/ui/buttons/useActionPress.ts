import { useEffect, useRef, useState } from 'react';

import { isPromise } from '@/lib/promise';
import { showAlert } from '@/platform/alerts';

/** A press handler; it may return a promise. */
export type Action = () => unknown;

const showErrorAlert = () =>
  showAlert(
    'Action could not be completed',
    'Please try again. If the problem continues, contact support.',
  );

/** Runs one action at a time and reports its error, unless the component has unmounted by then. */
export function useActionPress(
  action: Action | null | undefined,
  disabled = false,
  onError: (error: unknown) => void = showErrorAlert,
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
    let reportError = () => {};
    try {
      const result = action();
      if (isPromise(result)) {
        setBusy(true);
        await result;
      }
    } catch (error) {
      reportError = () => onError(error);
    }
    running.current = false;
    setBusy(false);
    if (mounted.current) reportError();
  };

  return { press, busy };
}
