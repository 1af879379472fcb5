/** Requests for a quotation, and purchase orders. */
import { featureOn, useBizContext } from '@/context/portal/bizContext';
import { useBizMenuOn } from '@/context/portal/bizMenu';
import { newCorrelationId, track } from '@/diagnostics/analytics';
import { pieceTitle, type PieceRecord } from '@/net/piece';
import { postToPortal } from '@/net/portal';
import type { Id } from '@/net/reading';
import { unconfirmed } from '@/ui/data/unconfirmed';

export type QuoteKind = 'quotation' | 'purchase_order';

export interface QuoteRequest {
  /** The initially selected kind. */
  kind: QuoteKind;
  items: readonly PieceRecord[];
  /** The kinds that the customer may switch between; omitted when there is no choice. */
  kinds?: readonly QuoteKind[];
}

/** What the customer typed, by the piece's id. */
export interface QuoteEntries {
  note: string;
  quantities: Readonly<Record<string, string>>;
  comments: Readonly<Record<string, string>>;
}

/** The body of POST "enquiries". */
interface EnquiryRequest {
  channel: 'app';
  correlation_id: string;
  kind: QuoteKind;
  note: string;
  items: { id: Id; code: string; name: string; qty: number; comment?: string }[];
}

type Enquiry = Omit<EnquiryRequest, 'channel' | 'correlation_id'>;

export const MAX_COMMENT_LENGTH = 500;

/** The message after a lost response. Private customers have no list of their requests. */
export function useMaybeRequested() {
  const isTrade = useBizMenuOn();
  const [context] = useBizContext();
  const hasList = isTrade && featureOn(context, 'quotation');
  const place = hasList ? 'under “My quotation requests” in the Collection' : undefined;
  return unconfirmed('your request', 'sent', place);
}

/** The code that identifies a piece in requests. */
export const codeOf = ({ design_code, name }: PieceRecord) => design_code || name;

export function enquiryOf(
  kind: QuoteKind,
  items: readonly PieceRecord[],
  { note, quantities, comments }: QuoteEntries,
): Enquiry {
  return {
    kind,
    note,
    items: items.map((piece) => {
      const comment = comments[piece.id]?.trim().slice(0, MAX_COMMENT_LENGTH);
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

/** The correlation id links the request to its analytics event. */
export function sendEnquiry(enquiry: Enquiry) {
  const correlation_id = newCorrelationId();
  track('quotation.submit_attempt', {
    module: 'quotation',
    correlation_id,
    props: { kind: enquiry.kind, items: enquiry.items.length },
  });
  const body = { channel: 'app', correlation_id, ...enquiry } satisfies EnquiryRequest;
  return postToPortal('enquiries', body);
}
