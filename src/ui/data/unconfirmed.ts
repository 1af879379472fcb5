/** A write that creates something may have worked although no answer came; nobody should send it twice. */
import { asRecord } from '@/net/reading';
import { isUnanswered } from '@/net/result';
import { showAlert } from '@/platform/alerts';

/**
 * The advice in that case: `unconfirmed('the order', 'sent', 'under Requests')`. A message that
 * leaves the app has no place to look.
 */
export const unconfirmed = (thing: string, done: 'sent' | 'saved' | 'removed', place?: string) =>
  `The server didn’t answer, so ${thing} may have been ${done}.${place ? ` Look ${place} first, before you try again.` : ''}`;

export const alertUnconfirmed = (advice: string) => showAlert('Not confirmed', advice);

/**
 * For a write without `useWrite`. Returns false if the server did answer. After a sign-out it says
 * nothing: the next user must not see what the last one was sending.
 */
export function warnIfUnanswered(response: unknown, advice: string): boolean {
  if (!isUnanswered(response)) return false;
  if (!asRecord(response)._aborted) alertUnconfirmed(advice);
  return true;
}
