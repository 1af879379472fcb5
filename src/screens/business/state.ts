import { messageOf, type PortalResult } from '@/net/result';

/** What a trade page shows in place of its content. */
export interface PageState {
  /** Switched off for the account, login not linked yet, failed, or nothing there. */
  kind: 'disabled' | 'ledger' | 'error' | 'empty';
  message?: string;
  /** For "empty" only. */
  title?: string;
}

/** Null: there is content to show. An answer that holds nothing at all is a failed one. */
export function stateOf<Answer extends PortalResult<never>>(
  answer: Answer | null | undefined,
  isEmpty?: (answer: Answer) => boolean,
): PageState | null {
  if (!answer || !Object.keys(answer).length) return { kind: 'error' };
  const message = messageOf(answer) || undefined;
  if (answer.disabled) return { kind: 'disabled', message };
  if (answer.success === false) return { kind: 'error', message };
  if (answer.has_ledger === false) return { kind: 'ledger' };
  return isEmpty?.(answer) ? { kind: 'empty' } : null;
}
