/** All that the app keeps on the device, but for credentials. One line a name. */
import { keyValue } from './store';

/** What removes a value: nothing, signing out, or somebody else signing in. */
type Clears = 'never' | 'sign-out' | 'another person';

export interface Kept<T> {
  name: string;
  /** The value; null where there is none, or none that can be read. */
  read(): Promise<T | null>;
  write(value: T): Promise<void>;
  remove(): Promise<void>;
}

/** Answers the value when it has the right shape, else null. */
type Reader<T> = (value: unknown) => T | null;

const text = (name: string, _clears: Clears = 'never'): Kept<string> => ({
  name,
  read: () => keyValue.getItem(name).catch(() => null),
  write: (value) => keyValue.setItem(name, value).catch(() => undefined),
  remove: () => keyValue.removeItem(name).catch(() => undefined),
});

function json<T>(name: string, reader: Reader<T>, clears: Clears = 'never'): Kept<T> {
  const stored = text(name, clears);
  return {
    ...stored,
    async read() {
      try {
        return reader(JSON.parse((await stored.read()) ?? 'null'));
      } catch {
        return null;
      }
    },
    write: (value) => stored.write(JSON.stringify(value)),
  };
}

const list: Reader<unknown[]> = (value) => (Array.isArray(value) ? value : null);

export const kept = {
  language: text('qv_lang'),
  currency: text('qv_currency'),
  seenOnboarding: text('qv_seen_onboarding'),
  errorQueue: json('qv_error_queue_v2', list, 'sign-out'),
};
