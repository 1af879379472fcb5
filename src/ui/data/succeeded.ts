/** For an action of `useWrite` or `useLoad` whose failure needs a text of its own. */
import { asRecord, firstText } from '@/net/reading';
import { isUnanswered } from '@/net/result';

import { Failure } from './unwrap';

/** Throws the server's message, or else `refused`, unless `isSuccess`. */
export function ensureSuccess(isSuccess: boolean, response: object, refused: string) {
  if (isSuccess) return;
  throw new Failure(firstText(asRecord(response), 'message', 'error') || refused, response);
}

/** Resolves with a response that reports success; `unanswered` replaces the text when none came. */
export async function succeeded<Response extends { success?: unknown }>(
  call: Response | Promise<Response>,
  refused: string,
  unanswered?: string,
): Promise<Response> {
  const response = await call;
  if (isUnanswered(response) && unanswered) throw new Failure(unanswered, response);
  ensureSuccess(!!response.success, response, refused);
  return response;
}
