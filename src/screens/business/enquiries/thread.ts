/** What a request thread shows: its status, its pieces and the conversation. */
import { parseBody, type EnquiryItem, type EnquiryRow } from './enquiries';
import { BLUE, RED } from '../kit/figures';
import { joined } from '../kit/text';

export const GREEN = '#16a34a';
const AMBER = '#d97706';
const SLATE = '#64748b';

const CONVERTED = { text: 'Converted to order', tint: GREEN };
const REQUEST_STATES = new Map([
  ['new', { text: 'Sent', tint: AMBER }],
  ['open', { text: 'Awaiting reply', tint: AMBER }],
  ['working', { text: 'In progress', tint: BLUE }],
  ['declined', { text: 'Declined', tint: RED }],
  ['answered', { text: 'Replied', tint: GREEN }],
  ['closed', { text: 'Closed', tint: SLATE }],
  ['done', { text: 'Closed', tint: SLATE }],
  ['converted', CONVERTED],
]);

export const threadPill = ({ status, converted }: EnquiryRow) =>
  converted ? CONVERTED : (REQUEST_STATES.get(status) ?? { text: status || 'Sent', tint: AMBER });

export function itemChip({ status, po_no, invoice_no, tracking_no, delivered_on }: EnquiryItem) {
  const invoice = invoice_no && `Inv ${invoice_no}`;
  switch (status) {
    case 'converted':
      return { text: joined('Converted', po_no && `PO ${po_no}`, invoice), tint: BLUE };
    case 'dispatched': {
      const detail = tracking_no ? `Tracking ${tracking_no}` : invoice;
      return { text: joined('Dispatched', detail), tint: AMBER };
    }
    case 'delivered':
      return { text: joined('Delivered', delivered_on), tint: GREEN };
    default:
      return { text: 'Pending', tint: SLATE };
  }
}

export interface ThreadMessage {
  mine: boolean;
  at: string;
  text: string;
}

export function threadOf({ body, ref, items, answer, answered_at }: EnquiryRow) {
  const parsed = parseBody(body);
  const stockIds = ref.split(',').map(Number);
  const pieces = parsed.items.map((line, index) => ({
    ...line,
    tracked: items.find(
      ({ stock_id, code }) =>
        (stock_id !== 0 && stock_id === stockIds[index]) || (code !== '' && code === line.code),
    ),
  }));
  const messages: ThreadMessage[] = parsed.replies.map((reply) => ({ mine: true, ...reply }));
  if (answer) {
    messages.push({ mine: false, at: answered_at.slice(0, 16).replace('T', ' '), text: answer });
  }
  messages.sort((a, b) => Number(a.at > b.at) - Number(a.at < b.at));
  return { pieces, note: parsed.note, messages };
}
export type ThreadPiece = ReturnType<typeof threadOf>['pieces'][number];
