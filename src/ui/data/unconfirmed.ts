/** For a write that may have worked although no response came, and must not be sent twice. */
import { asRecord } from '@/net/reading';
import { isUnanswered } from '@/net/result';
import { showAlert } from '@/platform/alerts';

/**
 * The message for the user: `unconfirmed('the order', 'sent', 'under Requests')`. Omit the place
 * for what can't be looked up in the app, such as an email.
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
