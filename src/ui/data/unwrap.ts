/** Turns the servers' different ways of reporting a failure into one exception. */
import { reportError } from '@/diagnostics/errors';
import { asRecord } from '@/net/reading';
import { isFailure, messageOf } from '@/net/result';

const DEFAULT_MESSAGE = 'Something went wrong. Please try again.';

/** An expected failure; its message is shown to the user. */
export class Failure extends Error {
  constructor(
    message: string,
    /** The failed response, for a screen that treats some failures differently. */
    readonly response?: unknown,
  ) {
    super(message);
  }
}

/** The message of a failed response; null for one that did not fail. */
export function failureOf(response: unknown, fallbackMessage = DEFAULT_MESSAGE): string | null {
  if (response !== null && !isFailure(response)) return null;
  return messageOf(asRecord(response), fallbackMessage);
}

/** Resolves with the parsed response, or throws a `Failure` with the server's message. */
export async function unwrap<Response, T>(
  call: Promise<Response>,
  parse: (response: Response) => T,
  fallbackMessage?: string,
): Promise<T> {
  const response = await call;
  const failure = failureOf(response, fallbackMessage);
  if (failure) throw new Failure(failure, response);
  return parse(response);
}

/** Makes any thrown value presentable. Unexpected errors are also reported. */
export function toFailure(thrown: unknown): Failure {
  if (thrown instanceof Failure) return thrown;
  const { message, stack } = thrown instanceof Error ? thrown : new Error(String(thrown));
  reportError({ source: 'answer', message, stack });
  return new Failure(DEFAULT_MESSAGE);
}
