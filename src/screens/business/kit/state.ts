import { asFlag, asRecord, isNo } from '@/net/reading';
import { messageOf, type PortalResult } from '@/net/result';

/** What a business screen shows instead of its content. */
export interface PageState {
  /** Switched off for the account, login not linked yet, failed, or nothing there. */
  kind: 'disabled' | 'ledger' | 'error' | 'empty';
  message?: string;
  /** For "empty" only. */
  title?: string;
}

/** Returns null when there is content to show. An empty record or a list counts as a failure. */
export function stateOf<Response extends PortalResult<never>>(
  response: Response | null | undefined,
  isEmpty?: (response: Response) => boolean,
): PageState | null {
  if (!response || !Object.keys(asRecord(response)).length) return { kind: 'error' };
  const message = messageOf(response) || undefined;
  if (asFlag(response.disabled)) return { kind: 'disabled', message };
  if (isNo(response.success)) return { kind: 'error', message };
  if (isNo(response.has_ledger)) return { kind: 'ledger' };
  return isEmpty?.(response) ? { kind: 'empty' } : null;
}
