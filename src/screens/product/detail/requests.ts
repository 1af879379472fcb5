/** One-tap quotation requests and purchase orders. */
import { newCorrelationId, track } from '@/diagnostics/analytics';
import { postToPortal } from '@/net/portal';
import type { Id } from '@/net/reading';
import type { QuoteKind } from '@/screens/catalogue';

export interface PieceSummary {
  id: Id;
  code: string;
  title: string;
}

/**
 * The two kinds differ in shape: only a purchase order names its kind and gives each item a
 * quantity and a comment. The title is sent as the item's name.
 */
function requestBody(kind: QuoteKind, { id, code, title }: PieceSummary) {
  const item = { id, code, name: title };
  return kind === 'quotation'
    ? { items: [item], note: '' }
    : { kind, items: [{ ...item, qty: 1, comment: '' }], note: '' };
}

const SENT = {
  quotation: 'Quotation request sent; our team will reply shortly.',
  purchase_order: 'Your purchase order has been sent.',
};

/** Resolves with a message for the user, on success and on failure. */
export async function sendRequest(kind: QuoteKind, piece: PieceSummary) {
  // Made once and put into both the analytics event and the request, so the two can be matched.
  const correlation_id = newCorrelationId();
  track('quotation.submit_attempt', {
    product_id: piece.id,
    module: 'quotation',
    correlation_id,
    props: { kind, items: 1 },
  });
  const body = { ...requestBody(kind, piece), channel: 'app', correlation_id };
  const reply = await postToPortal('enquiries', body);
  // SENT must have a text for each QuoteKind. On failure the portal's own message is preferred,
  // and the fixed text covers an empty one.
  const message = reply.success ? SENT[kind] : reply.message || 'Could not send. Please retry.';
  return { ...reply, message };
}
