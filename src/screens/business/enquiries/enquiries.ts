/** Parses the portal's records of a customer's enquiries. */
import {
  asFlag,
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstText,
  type Fields,
  type Id,
} from '@/net/reading';

/** A requested piece and its fulfilment status. */
export interface EnquiryItem {
  stock_id: number;
  code: string;
  /** "pending", "converted", "dispatched" or "delivered". */
  status: string;
  po_no: string;
  invoice_no: string;
  tracking_no: string;
  delivered_on: string;
}

/** How many of a request's pieces have reached each stage. */
interface Progress {
  total: number;
  converted: number;
  dispatched: number;
  delivered: number;
}

export interface EnquiryRow {
  id: Id | null;
  /** "quotation", "purchase_order" or another kind of request. */
  kind: string;
  status: string;
  /** Converted to an order, whose number is `converted_ref`. */
  converted: boolean;
  converted_ref: string;
  subject: string;
  title: string;
  at: string;
  /** The request and the customer's replies as one text: `parseBody` reads it. */
  body: string;
  /** The firm's reply. */
  answer: string;
  answered_at: string;
  /** The stock ids of the pieces, in the order in which `body` names them. */
  ref: string;
  items: EnquiryItem[];
  progress: Progress;
}

export function readEnquiry(value: unknown): EnquiryRow {
  const row = asRecord(value);
  const { total, converted, dispatched, delivered } = asRecord(row.progress);
  return {
    id: asId(row.id),
    kind: asText(row.kind),
    status: asText(row.status),
    converted: asFlag(row.converted),
    converted_ref: asText(row.converted_ref),
    subject: asText(row.subject),
    title: asText(row.title),
    at: firstText(row, 'at', 'created_at', 'date'),
    body: asText(row.body),
    answer: asText(row.answer),
    answered_at: asText(row.answered_at),
    ref: asText(row.ref),
    items: asList(row.items, readItem),
    progress: {
      total: asNumber(total),
      converted: asNumber(converted),
      dispatched: asNumber(dispatched),
      delivered: asNumber(delivered),
    },
  };
}

export const readEnquiries = ({ requests }: Fields) => asList(requests, readEnquiry);

function readItem(value: unknown): EnquiryItem {
  const item = asRecord(value);
  return {
    stock_id: asNumber(item.stock_id),
    code: asText(item.code),
    status: asText(item.status),
    po_no: asText(item.po_no),
    invoice_no: asText(item.invoice_no),
    tracking_no: asText(item.tracking_no),
    delivered_on: asText(item.delivered_on),
  };
}

export interface EnquiryBody {
  items: { code: string; name: string; qty: number; note: string }[];
  /** On the whole request. */
  note: string;
  /** What the customer wrote afterwards. */
  replies: { at: string; text: string }[];
}

const REPLY = '\n\n💬 Customer reply ';
/** "AB-12 — Ring × 2": the name and the quantity may be missing. */
const PIECE = /^(.*?)(?:\s—\s(.*?))?(?:\s×\s(\d+))?$/u;
const PIECE_MARK = '• ';
const COMMENT_MARK = '↳';
const NOTE_MARK = 'Note:';

/** Parses the portal's plain-text form of a request, skipping unknown lines. */
export function parseBody(body: unknown): EnquiryBody {
  const [request = '', ...replies] = asText(body).split(REPLY);
  const parsed: EnquiryBody = { items: [], note: '', replies: replies.map(readReply) };
  for (const line of request.split('\n').map((text) => text.trim())) {
    const piece = parsed.items.at(-1);
    if (line.startsWith(PIECE_MARK)) {
      parsed.items.push(readPieceLine(line.slice(PIECE_MARK.length)));
    } else if (line.startsWith(COMMENT_MARK) && piece) {
      piece.note = line.slice(1).trim();
    } else if (line.startsWith(NOTE_MARK)) {
      parsed.note = line.slice(NOTE_MARK.length).trim();
    }
  }
  return parsed;
}

/** The request's own text, without the replies. */
export const requestText = (body: string) => body.split(REPLY)[0]?.trim() ?? '';

function readPieceLine(line: string) {
  const [, code = '', name = '', qty] = PIECE.exec(line) ?? [];
  return { code: code.trim(), name: name.trim(), qty: Number(qty) || 1, note: '' };
}

function readReply(reply: string) {
  const [, at = '', text = reply] = /^\(([^)]*)\):\s*(.*)$/s.exec(reply) ?? [];
  return { at, text: text.trim() };
}

/** "2/3 dispatched": the furthest stage reached; '' when there is none. */
export function progressLine({ total, ...reached }: Progress): string {
  const furthest = (['delivered', 'dispatched', 'converted'] as const).find(
    (stage) => reached[stage],
  );
  return total && furthest ? `${reached[furthest]}/${total} ${furthest}` : '';
}
