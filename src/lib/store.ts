import { useSyncExternalStore } from 'react';

export interface Readable<T> {
  get: () => T;
  subscribe: (listener: () => void) => () => void;
}

/** A slice of shared state. Its subscribers re-render only when this slice changes. */
export interface Store<T> extends Readable<T> {
  set: (next: T) => void;
  /** Shallow-merges fields into the value. */
  patch: (fields: Partial<T>) => void;
}

export function createStore<T>(initial: T): Store<T> {
  let value = initial;
  // Not `createEmitter`: an error in a subscriber must reach the caller of `set`.
  const listeners = new Set<() => void>();
  const set = (next: T) => {
    if (Object.is(next, value)) return;
    value = next;
    for (const listener of [...listeners]) listener();
  };
  return {
    get: () => value,
    set,
    patch: (fields) => set({ ...value, ...fields }),
    subscribe: (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

/** A memoised value, computed on first read and again after a source has changed. */
export function derive<T>(sources: readonly Readable<unknown>[], compute: () => T): Readable<T> {
  let cache: { inputs: unknown[]; value: T } | undefined;
  return {
    get: () => {
      const inputs = sources.map((source) => source.get());
      if (!cache || inputs.some((value, i) => !Object.is(value, cache?.inputs[i]))) {
        cache = { inputs, value: compute() };
      }
      return cache.value;
    },
    subscribe: (listener) => {
      const unsubscribes = sources.map((source) => source.subscribe(listener));
      return () => unsubscribes.forEach((unsubscribe) => unsubscribe());
    },
  };
}

export const useStore = <T>(store: Readable<T>): T =>
  useSyncExternalStore(store.subscribe, store.get, store.get);

/** Re-renders only when the selected part changes, so `select` must not build a new object. */
export function useStoreSlice<T, Slice>(store: Readable<T>, select: (value: T) => Slice): Slice {
  const get = () => select(store.get());
  return useSyncExternalStore(store.subscribe, get, get);
}
