/** A book's lines and documents as the portal sends them. */
import { activeLines, day, daysBetween, lineState, piecesIn, valueOf } from './book';
import type { Book, Invoice, Line, Order, Quotation } from './book';
import { stillOpen } from './entries';
import type { Piece } from '../data/pieces';
import { photo } from '../records';

export const pieceFields = (piece: Piece) => ({
  stock_id: piece.id,
  image: piece.photos ? photo(piece, 0, 240) : '',
  design: piece.design.code,
  code: piece.number,
  item: piece.number,
  category: piece.design.category,
  karat: piece.karat,
});

/**
 * Number() turns the fixed text back into a figure: two pieces of 2.345 g give 4.69, not "4.690".
 */
export const weightOf = ({ piece, pcs }: Line) => Number((piece.gross * pcs).toFixed(3));

export const lineRecord = (line: Line) => ({
  ...pieceFields(line.piece),
  pcs: line.pcs,
  weight: weightOf(line),
  amount: line.amount,
});

/**
 * Without an invoice the same keys come back with undefined values, so the result can be spread
 * into a record either way.
 */
export const shipmentFields = (invoice: Invoice | undefined) => ({
  invoice_no: invoice?.no,
  courier: invoice?.shipment?.courier,
  tracking_no: invoice?.shipment?.tracking,
  delivered_on: invoice?.shipment?.delivered && day(invoice.shipment.delivered),
});

/**
 * Gives one record for each memo line and drops those that are settled: 5 sent, 2 returned and 3
 * kept leave a balance of 0.
 */
export const memoRecords = ({ memos }: Book, now: number) =>
  memos.flatMap(({ no, at, lines }) =>
    lines
      .map(({ piece, sent, returned, kept }) => ({
        ...pieceFields(piece),
        voucher_no: no,
        date: day(at),
        days_out: daysBetween(at, now),
        quantity: sent,
        returned,
        balance: sent - returned - kept,
      }))
      .filter(({ balance }) => balance > 0),
  );

/**
 * Looks at the active lines only. Of three lines, one or two sent make "Partly dispatched"; once
 * all are sent, a single one still on its way keeps the order at "Dispatched". An order without
 * active lines is "Pending".
 */
export function orderStatus(order: Order) {
  const states = activeLines(order).map(lineState);
  const sent = states.filter((state) => state === 'dispatched' || state === 'delivered');
  if (!sent.length) return 'Pending';
  if (sent.length < states.length) return 'Partly dispatched';
  return sent.includes('dispatched') ? 'Dispatched' : 'Delivered';
}

function billStatus(invoice: Invoice, now: number) {
  // The open amount comes first, so a bill that is paid after its due date isn't reported as
  // overdue.
  if (stillOpen(invoice) <= 0) return 'Paid';
  return daysBetween(invoice.due, now) > 0 ? 'Overdue' : 'Open';
}

export interface BookDocument extends Omit<Quotation, 'due'> {
  due?: number;
  amount: number;
  status: string;
}

/** "sales" (invoices and credit notes), "qo" or "po", newest first; none for another type. */
export function documentsOf(book: Book, type: string | undefined, now: number): BookDocument[] {
  if (type === 'qo') {
    return book.quotations.map((quotation) => ({
      ...quotation,
      amount: valueOf(quotation.lines),
      status: quotation.due < now ? 'Expired' : 'Open',
    }));
  }
  if (type === 'po') {
    return book.orders.map((order) => {
      // The active lines replace the order's own, so the amount, the status and the piece count in
      // documentRecord rest on the same lines.
      const lines = activeLines(order);
      return { ...order, lines, amount: valueOf(lines), status: orderStatus(order) };
    });
  }
  if (type !== 'sales') return [];
  // Two lists are merged here, hence the sort; quotations and orders keep the order they have in
  // the book. Returns turn negative, so they reduce a sum over the list.
  return [
    ...book.invoices.map((invoice) => ({ ...invoice, status: billStatus(invoice, now) })),
    ...book.returns.map((note) => ({ ...note, amount: -note.amount, status: 'Return' })),
  ].sort((a, b) => b.at - a.at);
}

export const documentRecord = ({ id, no, at, due, lines, amount, status }: BookDocument) => ({
  id,
  no,
  amount,
  status,
  date: day(at),
  due_date: due && day(due),
  qty: piecesIn(lines),
  lines: lines.length,
});
