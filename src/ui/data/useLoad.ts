import { useEffect, useState } from 'react';

import { useStore } from '@/lib/store';

import { createLoad, type FailureAsData, type Loaded, type LoadOptions } from './loadStore';
import { useRefresh } from './useOnReturn';

/** What a screen shows while it has no data: `<FeedbackState state={…} />`. */
export type LoadState = { loading: true } | { error: true; message: string };

type DataOrState<T> = { state: null; data: T } | { state: LoadState; data: undefined };

export type Load<T> = Omit<Loaded<T>, 'data'> &
  DataOrState<T> & {
    /** Repeats the request and keeps the data meanwhile. Resolves when it has settled. */
    reload: () => Promise<void>;
    /** Changes the data locally, for instance after a confirmed write. */
    setData: (update: (data: T) => T) => void;
  };

/**
 * `useLoad(() => api.product(id), [id], readPiece)` loads at once, and again when `id` changes.
 * A failed response from any of the servers becomes an error with the server's message.
 * What is older than ten minutes when the app comes back is loaded again.
 */
export function useLoad<Response, T = Response>(
  fetcher: () => Promise<Response>,
  deps: readonly unknown[],
  parse: (response: Response) => T = (response) => response as unknown as T,
  options: LoadOptions & FailureAsData<T> = {},
): Load<T> {
  const [load] = useState(createLoad<Response, T>);
  const loaded = useStore(load.store);
  useEffect(() => load.update({ fetcher, parse, deps, ...options }));
  useEffect(() => load.cancel, [load]);
  useRefresh(load);
  return {
    ...loaded,
    ...dataOrState(loaded),
    reload: load.reload,
    setData: load.setData,
  };
}

export function dataOrState<T>({ data, error }: Loaded<T>): DataOrState<T> {
  if (data !== undefined) return { state: null, data };
  const state: LoadState = error === null ? { loading: true } : { error: true, message: error };
  return { state, data: undefined };
}
