import { asRecord, firstText } from '@/net/reading';
import { Failure } from '@/ui/data/unwrap';

/**
 * Resolves with a response that reports success. Otherwise throws a `Failure` with the server's
 * message, else `refused`, or with `unanswered` when there was no response at all.
 */
export async function confirmed<Response extends { success?: unknown }>(
  call: Promise<Response>,
  refused: string,
  unanswered = refused,
): Promise<Response> {
  const response = await call.catch(() => null);
  if (!response) throw new Failure(unanswered);
  if (response.success) return response;
  throw new Failure(firstText(asRecord(response), 'message', 'error') || refused, response);
}
