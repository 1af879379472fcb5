import { useEffect, useState, useSyncExternalStore } from 'react';

import { answered, createQuestion, sameList, type Loaded } from './question';

/** What stands in place of a page that has nothing to show yet: `<FeedbackState {...state} />`. */
export type LoadState = { loading: true } | { error: true; message: string };

export interface Load<T> extends Loaded<T> {
  /** Null as soon as there is something to show. */
  state: LoadState | null;
  /** Asks again, and goes on showing what there is. Resolves when the answer is in. */
  reload: () => Promise<void>;
  /** Changes what is shown without asking, after a confirmed write for instance. */
  change: (update: (data: T) => T) => void;
}

export interface LoadOptions {
  /** False: there is nothing to ask yet. */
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
  const [load] = useState(() => createLoad<Answer, T>());
  const loaded = useSyncExternalStore(load.subscribe, load.read, load.read);
  useEffect(() => load.update({ ask, read, on, when, keep }));
  useEffect(() => load.open(), [load]);
  return { ...loaded, state: stateOf(loaded), reload: load.reload, change: load.change };
}

export function stateOf({ data, error }: Loaded<unknown>): LoadState | null {
  if (data !== undefined) return null;
  return error === null ? { loading: true } : { error: true, message: error };
}

interface Wanted<Answer, T> {
  ask: () => Promise<Answer>;
  read: (answer: Answer) => T;
  on: readonly unknown[];
  when: boolean;
  keep: boolean;
}

/** The hook's core: asks when what it depends on has changed. */
export function createLoad<Answer, T>() {
  const question = createQuestion<T>();
  let wanted: Wanted<Answer, T> | null = null;
  let askedOn: readonly unknown[] | null = null;

  const reload = async () => {
    const now = wanted;
    if (now?.when) await question.ask(() => answered(now.ask(), now.read), true);
  };
  return {
    ...question,
    reload,
    update(next: Wanted<Answer, T>) {
      wanted = next;
      if (!next.when || sameList(askedOn, next.on)) return;
      const keep = next.keep || askedOn === null;
      askedOn = next.on;
      void question.ask(() => answered(next.ask(), next.read), keep);
    },
    /** From the page's first showing to its end. */
    open: () => () => {
      question.drop();
      askedOn = null;
    },
  };
}
