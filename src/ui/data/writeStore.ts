/** One change at a time to what a server holds. */
import { createStore } from '@/lib/store';

import { unwrap, toFailure, type Failure } from './unwrap';

export interface WriteEnds<Answer> {
  /** Only after the server confirmed it, and while the page is there. */
  onDone?: (answer: Answer) => void;
  /** Given the server's message; without it the page shows `error` itself. */
  onFailed?: (message: string, answer?: unknown) => void;
}

export function createWrite<Given extends unknown[], Answer>() {
  const shown = createStore<{ busy: boolean; error: string | null }>({ busy: false, error: null });
  let action: ((...given: Given) => Promise<Answer>) | null = null;
  let ends: WriteEnds<Answer> | null = null;

  async function attempt(given: Given): Promise<{ response: Answer } | Failure> {
    try {
      return await unwrap(action!(...given), (response) => ({ response }));
    } catch (problem) {
      return toFailure(problem);
    }
  }

  return {
    shown,
    async run(...given: Given): Promise<boolean> {
      if (shown.get().busy || !action) return false;
      shown.set({ busy: true, error: null });
      const end = await attempt(given);
      const isDone = !(end instanceof Error);
      shown.set({ busy: false, error: isDone ? null : end.message });
      if (isDone) ends?.onDone?.(end.response);
      else ends?.onFailed?.(end.message, end.response);
      return isDone;
    },
    update(nextAction: (...given: Given) => Promise<Answer>, nextEnds: WriteEnds<Answer>) {
      action = nextAction;
      ends = nextEnds;
    },
    /** The page is gone: the change runs to its end, but nobody is told. */
    leave() {
      ends = null;
    },
  };
}
