/** The state behind `useWrite`: one write request at a time. */
import { createStore } from '@/lib/store';
import { showAlert } from '@/platform/alerts';

import { unwrap, toFailure, type Failure } from './unwrap';

/** The callbacks run also when the screen or sheet has been closed in the meantime. */
export interface WriteCallbacks<Response> {
  /** Called only after the server confirmed it. */
  onDone?: (response: Response) => void;
  /**
   * Must show the server's message with an alert or a toast. Without this callback the form shows
   * `error` itself, and an alert does once the form is gone.
   */
  onFailed?: (message: string, response?: unknown) => void;
  /** For a sheet that stays mounted while it is closed, where nobody would see `error`. */
  visible?: boolean;
}

export function createWrite<Args extends unknown[], Response>() {
  const store = createStore<{ busy: boolean; error: string | null }>({ busy: false, error: null });
  let action: ((...args: Args) => Promise<Response>) | null = null;
  let callbacks: WriteCallbacks<Response> = {};
  let mounted = true;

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
      if (succeeded) callbacks.onDone?.(result.response);
      else if (callbacks.onFailed) callbacks.onFailed(result.message, result.response);
      else if (!mounted || callbacks.visible === false) showAlert('Could not send', result.message);
      return succeeded;
    },
    update(
      nextAction: (...args: Args) => Promise<Response>,
      nextCallbacks: WriteCallbacks<Response>,
    ) {
      action = nextAction;
      callbacks = nextCallbacks;
      mounted = true;
    },
    detach() {
      mounted = false;
    },
  };
}
