/**
 * The requests that the server hasn't confirmed. They outlive the sheet, because sending one again
 * may take a new sign-in, which closes all screens.
 */
import { onSession } from '@/context/session/events';
import { createStore, useStore } from '@/lib/store';
import { isUnanswered } from '@/net/result';

import {
  enquiryOf,
  sendEnquiry,
  type QuoteEntries,
  type QuoteKind,
  type QuoteRequest,
} from './enquiry';

/** What the customer chose and typed for a request. */
export interface QuoteDraft {
  q: QuoteRequest;
  kind: QuoteKind;
  entries: QuoteEntries;
}

export interface UnsentDraft extends QuoteDraft {
  /** The request is on its way; otherwise it has failed. */
  busy: boolean;
  /**
   * The id of the sheet that sent it, after a lost response. The request may have gone through, so it
   * only shows again in that sheet.
   */
  lostBy: string | null;
}

/** By `keyOf`. */
const unsent = createStore<ReadonlyMap<string, UnsentDraft>>(new Map());
onSession('newUser', () => unsent.set(new Map()));

const keyOf = ({ kind, items }: QuoteRequest) => [kind, ...items.map(({ id }) => id)].join();

/** The draft of this request, unless the server has confirmed it. */
export function useUnsentDraft(q: QuoteRequest | null) {
  const drafts = useStore(unsent);
  return q ? drafts.get(keyOf(q)) : undefined;
}

export async function sendDraft(draft: QuoteDraft, sheetId: string) {
  const { q, kind, entries } = draft;
  const key = keyOf(q);
  const sending = { ...draft, busy: true, lostBy: null };
  unsent.set(new Map(unsent.get()).set(key, sending));
  const response = await sendEnquiry(enquiryOf(kind, q.items, entries));
  const lostBy = isUnanswered(response) ? sheetId : null;
  const drafts = new Map(unsent.get());
  // Otherwise somebody else has signed in meanwhile.
  if (drafts.get(key) === sending) {
    if (response.success) drafts.delete(key);
    else drafts.set(key, { ...draft, busy: false, lostBy });
    unsent.set(drafts);
  }
  return { ...response, kind, items: q.items };
}
