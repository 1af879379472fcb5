/** One question at a time to a server: the newest wins, and late answers are dropped. */
import { createStore } from '@/context/store';

import { answered, explained } from './answers';

export interface Loaded<T> {
  /** What was last answered; it stays while the same is asked again. */
  data: T | undefined;
  loading: boolean;
  /** Why the last try failed, in words for the person. */
  error: string | null;
  /** The answer that refused, for a page that tells reasons apart. */
  refusal: unknown;
}

export interface Wanted<Answer, T> {
  ask: () => Promise<Answer>;
  read: (answer: Answer) => T;
  /** What the question depends on: a change asks anew. */
  on: readonly unknown[];
  when: boolean;
  keep: boolean;
}

const NOTHING = { data: undefined, loading: true, error: null, refusal: undefined };

export function createLoad<Answer, T>() {
  const shown = createStore<Loaded<T>>(NOTHING);
  let wanted: Wanted<Answer, T> | null = null;
  let askedOn: readonly unknown[] | null = null;
  let answeredOn: readonly unknown[] | null = null;
  let turn = 0;

  async function ask() {
    if (!wanted?.when) return;
    const { on, keep, ...question } = wanted;
    const mine = ++turn;
    const isSame = sameList(answeredOn, on);
    shown.patch({ loading: true, error: null, ...(isSame || keep ? null : { data: undefined }) });
    try {
      const data = await answered(question.ask(), question.read);
      if (mine !== turn) return;
      if (data === undefined) throw new Error('A question was answered with nothing at all');
      answeredOn = on;
      shown.set({ ...NOTHING, data, loading: false });
    } catch (problem) {
      if (mine !== turn) return;
      const { message, answer } = explained(problem);
      // What answered another question must not pass for the answer to this one.
      const data = isSame ? shown.get().data : undefined;
      shown.set({ data, loading: false, error: message, refusal: answer });
    }
  }

  const forget = () => {
    turn++;
    askedOn = answeredOn = null;
  };

  return {
    shown,
    reload: ask,
    /** Grows with each question. */
    turn: () => turn,
    /** Changes what is shown without asking, after a confirmed write for instance. */
    change(update: (data: T) => T) {
      const { data } = shown.get();
      if (data !== undefined) shown.patch({ data: update(data) });
    },
    /** Called after each drawing; asks when what the question depends on has changed. */
    update(next: Wanted<Answer, T>) {
      wanted = next;
      if (!next.when) {
        if (askedOn) shown.set(NOTHING);
        return forget();
      }
      if (sameList(askedOn, next.on)) return;
      askedOn = next.on;
      void ask();
    },
    /** The page is gone. */
    forget,
  };
}

const sameList = (one: readonly unknown[] | null, other: readonly unknown[]) =>
  one?.length === other.length && one.every((value, at) => Object.is(value, other[at]));
