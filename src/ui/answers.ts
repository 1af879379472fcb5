/** What a server's answer says of itself, in whichever of the servers' ways. */
import { reportError } from '@/diagnostics/errors';

const UNKNOWN = 'Something went wrong. Please try again.';

/** Thrown where an answer is found wanting; its message is for the person. */
export class Failure extends Error {
  constructor(
    message: string,
    /** The refused answer, for a page that tells reasons apart. */
    readonly answer?: unknown,
  ) {
    super(message);
  }
}

interface Flags {
  success?: unknown;
  ok?: unknown;
  error?: unknown;
  message?: unknown;
  _network?: unknown;
  _timeout?: unknown;
  _aborted?: unknown;
}

const wordsOf = (...values: unknown[]) =>
  values.find((value): value is string => typeof value === 'string' && value.trim() !== '');

/** The message of a failed answer; null for one that holds what was asked for. */
export function failureOf(answer: unknown): string | null {
  if (answer === null) return UNKNOWN;
  if (typeof answer !== 'object') return null;
  const { success, ok, error, message, _network, _timeout, _aborted }: Flags = answer;
  const refused = success === false || ok === false || !!error;
  if (!refused && !_network && !_timeout && !_aborted) return null;
  return wordsOf(message, error) ?? UNKNOWN;
}

/** The answer as the page wants it; a failed one is thrown, with the server's message. */
export async function answered<Answer, T>(
  call: Promise<Answer>,
  read: (answer: Answer) => T,
): Promise<T> {
  const answer = await call;
  const failure = failureOf(answer);
  if (failure) throw new Failure(failure, answer);
  return read(answer);
}

/** What went wrong, in words for the person. What nobody foresaw is reported as well. */
export function explained(problem: unknown): Failure {
  if (problem instanceof Failure) return problem;
  const { message, stack } = problem instanceof Error ? problem : new Error(String(problem));
  reportError({ source: 'answer', message, stack });
  return new Failure(UNKNOWN);
}
