import { useEffect, useState } from 'react';

import { useStore } from '@/lib/store';

import { createWrite, type WriteEnds } from './writeStore';

export interface Write<Given extends unknown[]> {
  /** True when the server confirmed it; false when it failed, or when one is still running. */
  run: (...given: Given) => Promise<boolean>;
  busy: boolean;
  error: string | null;
}

/**
 * `const save = useWrite((change: Change) => account.update(change), { onDone: goBack });`
 * and `<ActionButton title="Save" loading={save.busy} onPress={() => save.run(change)} />`.
 * An action of several steps throws a `Failure` where one fails.
 */
export function useWrite<Given extends unknown[], Answer>(
  action: (...given: Given) => Promise<Answer>,
  ends: WriteEnds<Answer> = {},
): Write<Given> {
  const [write] = useState(createWrite<Given, Answer>);
  useEffect(() => write.update(action, ends));
  useEffect(() => write.leave, [write]);
  return { ...useStore(write.shown), run: write.run };
}
