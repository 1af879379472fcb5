/** What a request thread shows: its status, its pieces and the conversation. */
import { joined } from '@/lib/text';

import { parseBody, type EnquiryItem, type EnquiryRow } from './enquiries';
import { TINT } from '../kit/tints';

const CONVERTED = { text: 'Converted to order', tint: TINT.leaf };
/**
 * A `Map` finds only the keys listed here, whatever text the portal sends as a status.
 */
const REQUEST_STATES = new Map([
  ['new', { text: 'Sent', tint: TINT.orange }],
  ['open', { text: 'Awaiting reply', tint: TINT.orange }],
  ['working', { text: 'In progress', tint: TINT.blue }],
  ['declined', { text: 'Declined', tint: TINT.red }],
  ['answered', { text: 'Replied', tint: TINT.leaf }],
  ['closed', { text: 'Closed', tint: TINT.slate }],
  ['done', { text: 'Closed', tint: TINT.slate }],
  ['converted', CONVERTED],
]);

/**
 * The `converted` flag outranks the status, so an answered request that became an order reads
 * "Converted to order". An unknown status is shown as it stands, and an empty one as "Sent".
 */
export const threadPill = ({ status, converted }: EnquiryRow) =>
  converted
    ? CONVERTED
    : (REQUEST_STATES.get(status) ?? { text: status || 'Sent', tint: TINT.orange });

export function itemChip({ status, po_no, invoice_no, tracking_no, delivered_on }: EnquiryItem) {
  const invoice = invoice_no && `Inv ${invoice_no}`;
  switch (status) {
    case 'converted':
      return { text: joined('Converted', po_no && `PO ${po_no}`, invoice), tint: TINT.blue };
    case 'dispatched': {
      // The tracking number replaces the invoice number; the invoice shows only when there is no
      // tracking.
      const detail = tracking_no ? `Tracking ${tracking_no}` : invoice;
      return { text: joined('Dispatched', detail), tint: TINT.orange };
    }
    case 'delivered':
      return { text: joined('Delivered', delivered_on), tint: TINT.leaf };
    // Covers "pending" and every status not named above.
    default:
      return { text: 'Pending', tint: TINT.slate };
  }
}

export interface ThreadMessage {
  mine: boolean;
  at: string;
  text: string;
}

export function threadOf({ body, ref, items, answer, answered_at }: EnquiryRow) {
  const parsed = parseBody(body);
  // An empty entry becomes 0, so "7," gives 7 and 0. That is why the match below rules out a stock
  // id of 0.
  const stockIds = ref.split(',').map(Number);
  const pieces = parsed.items.map((line, index) => ({
    ...line,
    // By stock id first, because two pieces of one design have the same code.
    tracked:
      items.find(({ stock_id }) => stock_id !== 0 && stock_id === stockIds[index]) ??
      items.find(({ code }) => code !== '' && code === line.code),
  }));
  const messages: ThreadMessage[] = parsed.replies.map((reply) => ({ mine: true, ...reply }));
  if (answer) {
    // "2026-03-02T09:00:30Z" becomes "2026-03-02 09:00", the form in which replies carry their
    // time.
    messages.push({ mine: false, at: answered_at.slice(0, 16).replace('T', ' '), text: answer });
  }
  // Times in this form sort correctly as text. The sort is stable, so on a tie the answer, pushed
  // last, stays after the reply; an empty time sorts first.
  messages.sort((a, b) => Number(a.at > b.at) - Number(a.at < b.at));
  return { pieces, note: parsed.note, messages };
}
export type ThreadPiece = ReturnType<typeof threadOf>['pieces'][number];
