import { useSyncExternalStore } from 'react';

type Unsubscribe = () => void;

/** One piece of shared state. Whoever reads it redraws only for this piece. */
export interface Store<T> {
  get: () => T;
  set: (next: T) => void;
  /** Replaces some fields of a record. */
  patch: (fields: Partial<T>) => void;
  subscribe: (listener: () => void) => Unsubscribe;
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

export const useStore = <T>(store: Store<T>): T =>
  useSyncExternalStore(store.subscribe, store.get, store.get);
