/** The state behind `useWrite`: one write request at a time. */
import { createStore } from '@/lib/store';

import { unwrap, toFailure, type Failure } from './unwrap';

export interface WriteCallbacks<Response> {
  /** Called only after the server confirmed it, and while the screen is mounted. */
  onDone?: (response: Response) => void;
  /** Gets the server's message; without this callback the screen shows `error` itself. */
  onFailed?: (message: string, response?: unknown) => void;
}

export function createWrite<Args extends unknown[], Response>() {
  const store = createStore<{ busy: boolean; error: string | null }>({ busy: false, error: null });
  let action: ((...args: Args) => Promise<Response>) | null = null;
  let callbacks: WriteCallbacks<Response> | null = null;

  async function attempt(args: Args): Promise<{ response: Response } | Failure> {
    try {
      return await unwrap(action!(...args), (response) => ({ response }));
    } catch (error) {
      return toFailure(error);
    }
  }

  return {
    store,
    async run(...args: Args): Promise<boolean> {
      if (store.get().busy || !action) return false;
      store.set({ busy: true, error: null });
      const result = await attempt(args);
      const succeeded = !(result instanceof Error);
      store.set({ busy: false, error: succeeded ? null : result.message });
      if (succeeded) callbacks?.onDone?.(result.response);
      else callbacks?.onFailed?.(result.message, result.response);
      return succeeded;
    },
    update(
      nextAction: (...args: Args) => Promise<Response>,
      nextCallbacks: WriteCallbacks<Response>,
    ) {
      action = nextAction;
      callbacks = nextCallbacks;
    },
    /** Called on unmount: the request finishes, but no callback runs. */
    detach() {
      callbacks = null;
    },
  };
}
