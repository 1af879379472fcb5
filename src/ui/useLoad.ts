import { useEffect, useState } from 'react';

import { useStore } from '@/context/store';

import { createLoad, type Loaded } from './loading';

/** What stands in place of a page that has nothing to show yet: `<FeedbackState state={…} />`. */
export type LoadState = { loading: true } | { error: true; message: string };

/** Either there is something to show, or there is a state to show in its place. */
export type Shown<T> = { state: null; data: T } | { state: LoadState; data: undefined };

export type Load<T> = Omit<Loaded<T>, 'data'> &
  Shown<T> & {
    /** Asks again, and goes on showing what there is. Resolves when the answer is in. */
    reload: () => Promise<void>;
    /** Changes what is shown without asking, after a confirmed write for instance. */
    change: (update: (data: T) => T) => void;
  };

export interface LoadOptions {
  /** False: there is nothing to ask yet, or any more. */
  when?: boolean;
  /** Goes on showing the old answer while a new question is out (a list under a changed filter). */
  keep?: boolean;
}

/**
 * `useLoad(() => catalogue.product(id), [id], readPiece)` asks at once, and again when `id` changes.
 * A failed answer, whichever server it is from, ends as an error with the server's message.
 */
export function useLoad<Answer, T = Answer>(
  ask: () => Promise<Answer>,
  on: readonly unknown[],
  read: (answer: Answer) => T = (answer) => answer as unknown as T,
  { when = true, keep = false }: LoadOptions = {},
): Load<T> {
  const [load] = useState(createLoad<Answer, T>);
  const loaded = useStore(load.shown);
  useEffect(() => load.update({ ask, read, on, when, keep }));
  useEffect(() => load.forget, [load]);
  return { ...loaded, ...shownOf(loaded), reload: load.reload, change: load.change };
}

export function shownOf<T>({ data, error }: Loaded<T>): Shown<T> {
  if (data !== undefined) return { state: null, data };
  const state: LoadState = error === null ? { loading: true } : { error: true, message: error };
  return { state, data: undefined };
}
