import { useEffect, useState } from 'react';

import { useStore } from '@/lib/store';

import { createWrite, type WriteCallbacks } from './writeStore';

export interface Write<Args extends unknown[]> {
  /** True when the server confirmed it; false when it failed, or another call is still running. */
  run: (...args: Args) => Promise<boolean>;
  busy: boolean;
  error: string | null;
}

/**
 * `const save = useWrite((change: Change) => account.update(change), { onDone: goBack });`
 * and `<ActionButton title="Save" loading={save.busy} onPress={() => save.run(change)} />`.
 * The outcome is reported also after the screen has closed; see `WriteCallbacks`.
 * A multi-step action throws a `Failure` when a step fails.
 */
export function useWrite<Args extends unknown[], Response>(
  action: (...args: Args) => Promise<Response>,
  callbacks: WriteCallbacks<Response> = {},
): Write<Args> {
  const [write] = useState(createWrite<Args, Response>);
  useEffect(() => write.update(action, callbacks));
  useEffect(() => write.detach, [write]);
  return { ...useStore(write.store), run: write.run };
}
