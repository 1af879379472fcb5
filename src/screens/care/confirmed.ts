import { asRecord, firstText } from '@/net/reading';
import { isUnanswered } from '@/net/result';
import { Failure } from '@/ui/data/unwrap';

/**
 * Resolves with a response that reports success. Otherwise throws a `Failure` with the server's
 * message, else `refused`, or with `unanswered` when none came.
 */
export async function confirmed<Response extends { success?: unknown }>(
  call: Promise<Response>,
  refused: string,
  unanswered?: string,
): Promise<Response> {
  const response = await call;
  if (response.success) return response;
  if (isUnanswered(response) && unanswered) throw new Failure(unanswered, response);
  throw new Failure(firstText(asRecord(response), 'message', 'error') || refused, response);
}
