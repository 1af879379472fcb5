import { useSyncExternalStore } from 'react';

export interface Readable<T> {
  get: () => T;
  subscribe: (listener: () => void) => () => void;
}

/** One piece of shared state. Whoever reads it redraws only for this piece. */
export interface Store<T> extends Readable<T> {
  set: (next: T) => void;
  /** Replaces some fields of a record. */
  patch: (fields: Partial<T>) => void;
}

export function createStore<T>(initial: T): Store<T> {
  let value = initial;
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

/** What is worked out from other pieces: built when first read, and again after one of them changed. */
export function derive<T>(sources: readonly Readable<unknown>[], build: () => T): Readable<T> {
  let built: { from: unknown[]; value: T } | undefined;
  return {
    get: () => {
      const from = sources.map((source) => source.get());
      if (!built || from.some((value, i) => !Object.is(value, built?.from[i]))) {
        built = { from, value: build() };
      }
      return built.value;
    },
    subscribe: (listener) => {
      const ends = sources.map((source) => source.subscribe(listener));
      return () => ends.forEach((end) => end());
    },
  };
}

export const useStore = <T>(store: Readable<T>): T =>
  useSyncExternalStore(store.subscribe, store.get, store.get);
