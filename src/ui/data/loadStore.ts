/** The state behind `useLoad`: the newest request wins, and late responses are dropped. */
import { isStale } from '@/lib/dates';
import { createLatest } from '@/lib/latest';
import { createStore } from '@/lib/store';

import { toFailure, unwrap } from './unwrap';

export interface Loaded<T> {
  /** The last result; it stays while the same request is repeated. */
  data: T | undefined;
  loading: boolean;
  /** Why the last request failed, worded for the user. */
  error: string | null;
  /** The failed response, for a screen that treats some failures differently. */
  errorResponse: unknown;
}

export interface LoadOptions {
  /** False: nothing is requested, and the last result is dropped. */
  enabled?: boolean;
  /** Keeps the old result while new deps load (a list under a changed filter). */
  keepPrevious?: boolean;
  /** The error text for a failed response that has no message of its own. */
  fallbackMessage?: string;
  /**
   * False: isn't loaded again when the app comes back after ten minutes, because a form edits the
   * result, or because it can't have changed.
   */
  refreshOnReturn?: boolean;
}

export interface FailureAsData<T> {
  /**
   * For a result that can itself be a failure, such as one part of a screen. A failed refresh
   * doesn't replace an earlier good result, and is repeated each time the app comes back.
   */
  isFailed?: (data: T) => boolean;
}

interface LoadRequest<Response, T> extends LoadOptions, FailureAsData<T> {
  fetcher: () => Promise<Response>;
  parse: (response: Response) => T;
  deps: readonly unknown[];
}

const INITIAL = { data: undefined, loading: true, error: null, errorResponse: undefined };

export function createLoad<Response, T>() {
  const store = createStore<Loaded<T>>(INITIAL);
  let request: LoadRequest<Response, T> | null = null;
  let requestedDeps: readonly unknown[] | null = null;
  let loadedDeps: readonly unknown[] | null = null;
  const requests = createLatest();
  let loadedAt = 0;

  async function reload() {
    if (!request || request.enabled === false) return;
    const { fetcher, parse, deps, keepPrevious, fallbackMessage } = request;
    const isLatest = requests.start();
    const isRepeat = sameDeps(loadedDeps, deps);
    store.patch({
      loading: true,
      error: null,
      errorResponse: undefined,
      ...(isRepeat || keepPrevious ? null : { data: undefined }),
    });
    const shown = store.get().data;
    try {
      const data = await unwrap(fetcher(), parse, fallbackMessage);
      if (!isLatest()) return;
      if (data === undefined) throw new Error('A response was parsed as undefined');
      // The response may be older than what `setData` has changed meanwhile.
      if (store.get().data !== shown) return await reload();
      succeed(data, deps);
    } catch (error) {
      if (!isLatest()) return;
      const { message, response } = toFailure(error);
      // The result for other deps must not pass for the result of this request.
      const data = isRepeat ? store.get().data : undefined;
      store.set({ data, loading: false, error: message, errorResponse: response });
    }
  }

  function succeed(data: T, deps: readonly unknown[]) {
    loadedDeps = deps;
    loadedAt = request?.isFailed?.(data) ? 0 : Date.now();
    store.set({ ...INITIAL, data, loading: false });
  }

  async function reloadForUser() {
    if (store.get().data === undefined || request?.refreshOnReturn !== false) await reload();
  }

  /** Reloads stale data without showing a loading state; a failure keeps the old data. */
  async function refresh() {
    const { data, loading } = store.get();
    if (!request || request.refreshOnReturn === false) return;
    if (data === undefined || loading || !isStale(loadedAt)) return;
    const { fetcher, parse, deps, isFailed } = request;
    const isLatest = requests.start();
    const fresh = await unwrap(fetcher(), parse).catch(() => undefined);
    if (!isLatest() || fresh === undefined || isFailed?.(fresh)) return;
    // Local changes made in the meantime are newer.
    if (store.get().data === data) succeed(fresh, deps);
  }

  const cancel = () => {
    requests.start();
    requestedDeps = loadedDeps = null;
  };

  return {
    store,
    reload,
    refresh,
    reloadForUser,
    cancel,
    watch: requests.watch,
    setData(update: (data: T) => T) {
      const { data } = store.get();
      if (data !== undefined) store.patch({ data: update(data) });
    },
    /** Called after each render; starts a request when the deps have changed. */
    update(next: LoadRequest<Response, T>) {
      request = next;
      if (next.enabled === false) {
        if (requestedDeps) store.set(INITIAL);
        return cancel();
      }
      if (sameDeps(requestedDeps, next.deps)) return;
      requestedDeps = next.deps;
      void reload();
    },
  };
}

const sameDeps = (a: readonly unknown[] | null, b: readonly unknown[]) =>
  a?.length === b.length && a.every((value, index) => Object.is(value, b[index]));
