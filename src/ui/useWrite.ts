import { useEffect, useRef, useState } from 'react';

import { failureOf, thrownMessage } from './answers';

export interface WriteEnds<Answer> {
  /** Only after the server confirmed it. */
  onDone?: (answer: Answer) => void;
  /** Given the server's message; without it the page shows `error` itself. */
  onFailed?: (message: string, answer?: Answer) => void;
}

export interface Write<Given extends unknown[]> {
  /** True when the server confirmed it; false when it failed, or when one is still running. */
  run: (...given: Given) => Promise<boolean>;
  busy: boolean;
  error: string | null;
}

/**
 * `const save = useWrite((change: Change) => account.update(change), { onDone: goBack });`
 * and `<ActionButton title="Save" loading={save.busy} onPress={() => save.run(change)} />`.
 */
export function useWrite<Given extends unknown[], Answer>(
  action: (...given: Given) => Promise<Answer>,
  ends: WriteEnds<Answer> = {},
): Write<Given> {
  const [shown, show] = useState<{ busy: boolean; error: string | null }>({
    busy: false,
    error: null,
  });
  const latest = useRef({ action, ends });
  useEffect(() => void (latest.current = { action, ends }));
  const running = useRef(false);

  const run = async (...given: Given): Promise<boolean> => {
    if (running.current) return false;
    running.current = true;
    show({ busy: true, error: null });
    let answer: Answer | undefined;
    let error: string | null;
    try {
      answer = await latest.current.action(...given);
      error = failureOf(answer);
    } catch (problem) {
      error = thrownMessage(problem);
    }
    running.current = false;
    show({ busy: false, error });
    if (error === null) latest.current.ends.onDone?.(answer as Answer);
    else latest.current.ends.onFailed?.(error, answer);
    return error === null;
  };
  return { run, ...shown };
}
