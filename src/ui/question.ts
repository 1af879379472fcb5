/** One question to a server at a time: the newest wins, late answers are dropped. */
import { Failure, failureOf, thrownMessage } from './answers';

export interface Loaded<T> {
  /** What was last answered; stays while it is asked again. */
  data: T | undefined;
  loading: boolean;
  /** Why the last try failed, in words for the person. */
  error: string | null;
}

export interface Question<T> {
  read: () => Loaded<T>;
  subscribe: (listener: () => void) => () => void;
  ask: (task: () => Promise<T>, keep: boolean) => Promise<void>;
  /** Changes what is shown, until the next answer. */
  change: (update: (data: T) => T) => void;
  /** Late answers are dropped from now on. */
  drop: () => void;
}

export function createQuestion<T>(): Question<T> {
  let state: Loaded<T> = { data: undefined, loading: true, error: null };
  let newest = 0;
  const listeners = new Set<() => void>();
  const show = (next: Partial<Loaded<T>>) => {
    state = { ...state, ...next };
    for (const listener of [...listeners]) listener();
  };

  return {
    read: () => state,
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    async ask(task, keep) {
      const mine = ++newest;
      show({ loading: true, error: null, ...(keep ? null : { data: undefined }) });
      let outcome: Partial<Loaded<T>>;
      try {
        outcome = { data: await task() };
      } catch (problem) {
        outcome = { error: thrownMessage(problem) };
      }
      if (mine === newest) show({ ...outcome, loading: false });
    },
    change(update) {
      if (state.data !== undefined) show({ data: update(state.data) });
    },
    drop: () => void newest++,
  };
}

/** The answer of a server's call as the page wants it; a failed one is thrown with its message. */
export async function answered<Answer, T>(
  call: Promise<Answer>,
  read: (answer: Answer) => T,
): Promise<T> {
  const answer = await call;
  const failure = failureOf(answer);
  if (failure) throw new Failure(failure);
  return read(answer);
}

export const sameList = (one: readonly unknown[] | null, other: readonly unknown[]) =>
  one?.length === other.length && one.every((value, at) => Object.is(value, other[at]));
