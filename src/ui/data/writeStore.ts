/** The state behind `useWrite`: one write request at a time. */
import { identity } from '@/context/session/session';
import { createStore } from '@/lib/store';
import { isUnanswered } from '@/net/result';
import { showAlert } from '@/platform/alerts';

import { alertUnconfirmed } from './unconfirmed';
import { unwrap, toFailure, type Failure } from './unwrap';

/** Covers the second of two quick taps when the response comes between them. */
const REPEAT_GUARD_MS = 700;

/** The callbacks run also when the screen or sheet has been closed in the meantime. */
export interface WriteCallbacks<Response> {
  /** Called only after the server confirmed it. */
  onDone?: (response: Response) => void;
  /**
   * Must show the server's message with an alert or a toast. Without this callback the form shows
   * `error` itself, and an alert does once the form is gone.
   */
  onFailed?: (message: string, response?: unknown) => void;
  /**
   * Required for a write that creates something: replaces the failure's message, and `onFailed`,
   * when no answer came. Made with `unconfirmed()`. The same call right after its success is ignored.
   */
  unconfirmed?: string;
  /** Called in that case, for instance to reload the list where the new entry would show. */
  onUnconfirmed?: () => void;
  /** For a sheet that stays mounted while it is closed, where nobody would see `error`. */
  visible?: boolean;
}

export function createWrite<Args extends unknown[], Response>() {
  const store = createStore<{ busy: boolean; error: string | null }>({ busy: false, error: null });
  let action: ((...args: Args) => Promise<Response>) | null = null;
  let callbacks: WriteCallbacks<Response> = {};
  let mounted = true;
  let lastSuccess: { at: number; args: Args } | null = null;

  async function attempt(args: Args): Promise<{ response: Response } | Failure> {
    try {
      return await unwrap(action!(...args), (response) => ({ response }));
    } catch (error) {
      return toFailure(error);
    }
  }

  const isRepeat = (args: Args) =>
    lastSuccess !== null &&
    performance.now() - lastSuccess.at < REPEAT_GUARD_MS &&
    JSON.stringify(args) === JSON.stringify(lastSuccess.args);

  function reportFailure({ message, response }: Failure) {
    const { onFailed, visible, unconfirmed } = callbacks;
    const advice = isUnanswered(response) && unconfirmed;
    store.set({ busy: false, error: advice || message });
    if (advice) callbacks.onUnconfirmed?.();
    if (onFailed && !advice) return onFailed(message, response);
    if (!onFailed && mounted && visible !== false) return; // The form shows `error`.
    if (advice) alertUnconfirmed(advice);
    else showAlert('Could not send', message);
  }

  return {
    store,
    async run(...args: Args): Promise<boolean> {
      if (store.get().busy || !action) return false;
      if (callbacks.unconfirmed && isRepeat(args)) return false;
      store.set({ busy: true, error: null });
      const user = identity();
      const result = await attempt(args);
      if (!(result instanceof Error)) {
        lastSuccess = { at: performance.now(), args };
        store.set({ busy: false, error: null });
        callbacks.onDone?.(result.response);
      } else if (user && user !== identity()) {
        // The next user must not see what this one was sending.
        store.set({ busy: false, error: null });
      } else {
        reportFailure(result);
      }
      return !(result instanceof Error);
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
