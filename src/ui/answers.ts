/** What a server's answer says of itself, in whichever of the servers' ways. */
const UNKNOWN = 'Something went wrong. Please try again.';

interface AnswerFlags {
  success?: unknown;
  ok?: unknown;
  error?: unknown;
  message?: unknown;
  _network?: unknown;
  _timeout?: unknown;
  _aborted?: unknown;
}

const textOf = (...values: unknown[]) =>
  values.find((value): value is string => typeof value === 'string' && value.trim() !== '');

/** The message of a failed answer; null for one that holds what was asked for. */
export function failureOf(answer: unknown): string | null {
  if (answer === null || answer === undefined) return UNKNOWN;
  if (typeof answer !== 'object') return null;
  const { success, ok, error, message, ...flags } = answer as AnswerFlags;
  const refused = success === false || ok === false || !!error;
  if (!refused && !flags._network && !flags._timeout && !flags._aborted) return null;
  return textOf(message, error) ?? UNKNOWN;
}

/** The message of something thrown, when it was meant for people. */
export const thrownMessage = (problem: unknown) =>
  problem instanceof Failure ? problem.message : UNKNOWN;

/** Thrown by a question that finds its answer wanting; the page shows the message. */
export class Failure extends Error {}
