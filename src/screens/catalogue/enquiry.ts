/** Asking the house for a quotation or sending it an order. */
import { newCorrelationId, track } from '@/diagnostics/analytics';
import { postToPortal } from '@/screens/business';

import { pieceTitle, type PieceRecord } from './piece';

export type QuoteKind = 'quotation' | 'purchase_order';

export interface QuoteRequest {
  /** What the sheet starts with. */
  kind: QuoteKind;
  items: readonly PieceRecord[];
  /** Between which the customer may choose; none when there is no choice. */
  kinds?: readonly QuoteKind[];
}

/** What the customer typed, by the piece's id. */
export interface QuoteEntries {
  note: string;
  quantities: Readonly<Record<string, string>>;
  comments: Readonly<Record<string, string>>;
}

export const COMMENT_LENGTH = 500;

/** The piece's code as requests name it. */
export const codeOf = ({ design_code, name }: PieceRecord) => design_code || name;

export function enquiryOf(
  kind: QuoteKind,
  items: readonly PieceRecord[],
  { note, quantities, comments }: QuoteEntries,
) {
  return {
    kind,
    note,
    items: items.map((piece) => {
      const comment = comments[piece.id]?.trim().slice(0, COMMENT_LENGTH);
      return {
        id: piece.id,
        code: codeOf(piece),
        name: pieceTitle(piece),
        qty: Number(quantities[piece.id]) || 1,
        ...(comment && { comment }),
      };
    }),
  };
}

/** Sends it; one id ties the request to its usage event. */
export function sendEnquiry(enquiry: ReturnType<typeof enquiryOf>) {
  const correlation_id = newCorrelationId();
  track('quotation.submit_attempt', {
    module: 'quotation',
    correlation_id,
    props: { kind: enquiry.kind, items: enquiry.items.length },
  });
  return postToPortal('enquiries', { channel: 'app', correlation_id, ...enquiry });
}
