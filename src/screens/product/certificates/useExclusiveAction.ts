/*
 * Runs one asynchronous action at a time and turns a rejection into an alert, so run itself does
 * not reject for it.
 */
import { useRef, useState } from 'react';

import { certificateError } from './open';

export type RunAction = (action: () => Promise<unknown>) => Promise<void>;

/** Ignores presses while an action is running, and alerts its failure. */
export function useExclusiveAction(): { busy: boolean; run: RunAction } {
  const [busy, setBusy] = useState(false);
  // A ref changes at once, whereas busy updates on the next render and would let a quick second
  // press through.
  const isRunning = useRef(false);
  const run: RunAction = async (action) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    await action().catch(certificateError);
    isRunning.current = false;
    setBusy(false);
  };
  return { busy, run };
}
