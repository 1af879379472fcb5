/*
 * Turns a request into book entries after the answering delay and then answers it. The book is
 * looked up at once, but prices and dates are taken when the delay has passed. `fulfil` first
 * gathers priced lines, from the request itself and from an order to repeat, and then the kind of
 * request decides which entry is made. Without a book, `quote` files a quotation and other kinds
 * are only answered.
 */
import type { Book, Line } from './book';
import { addInvoice, addOrder, addPayment, addQuotation, priced, QUOTED_PRICE } from './entries';
import { bookOf } from './lookup';
import type { Customer } from '../data/people';
import { pieceOfId } from '../data/pieces';
import { ANSWERING, answer, type Enquiry } from '../enquiries';
import { text, type Body } from '../router';
import { createSalesDoc, salesDocsOf } from '../shopping/salesDocs';
import type { ShopState } from '../state';

/**
 * Enters a request in the customer's book later, and answers it. Customers without a book get a
 * quotation in their own documents.
 */
export function fulfilLater(shop: ShopState, user: Customer, request: Enquiry, fields: Body = {}) {
  const book = bookOf(shop, user);
  shop.after(ANSWERING, () => {
    if (book) fulfil(book, request, fields, shop.now());
    else if (request.kind === 'quotation') quote(shop, user, request);
    // Comes last, because `fulfil` may have set `request.answer` or `request.order` by then.
    answer(shop, request);
  });
}

function quote(shop: ShopState, user: Customer, { lines, note }: Enquiry) {
  const items = lines.map(({ piece, qty }) => ({ id: piece, qty }));
  const docs = salesDocsOf(shop);
  // The document's number is the count of existing ones plus one, so it is taken before the push.
  // `QUOTED_PRICE` goes along for pieces without a list price.
  const doc = createSalesDoc(
    'quotation',
    user,
    { items, notes: note },
    docs.length + 1,
    shop.now(),
    QUOTED_PRICE,
  );
  docs.push({ ...doc, status: 'sent' });
}

function fulfil(book: Book, request: Enquiry, fields: Body, now: number) {
  // An id that matches no piece yields an empty array, which `flatMap` drops, so the other lines
  // still go through.
  const lines = request.lines.flatMap(({ piece: id, qty, comment }) => {
    const piece = pieceOfId(id);
    return piece ? { ...priced(book, piece, qty), note: comment } : [];
  });
  const { kind } = request;
  // Looks only in this customer's book; an unknown or missing order number repeats nothing.
  const repeated = book.orders.find(({ no }) => no === fields.order)?.lines ?? [];
  for (const { piece, pcs } of repeated) {
    // A missing, zero or non-numeric quantity keeps the count of the earlier order. Prices are
    // worked out anew.
    lines.push({ ...priced(book, piece, Number(fields.qty) || pcs), note: '' });
  }
  // Stands before the return below, since a payment may come without any lines. An amount that is
  // not a number fails the comparison and enters nothing.
  if (kind === 'payment' && Number(fields.amount) > 0) {
    addPayment(book, now, Number(fields.amount), text(fields.invoice_no));
  }
  if (!lines.length) return;
  if (kind === 'quotation') addQuotation(book, now, lines);
  if (kind === 'purchase_order' || kind === 'reorder') {
    // The new number is written back to the request and its lines, which links them to the order
    // in the book.
    request.order = addOrder(book, now, lines).no;
    for (const line of request.lines) {
      Object.assign(line, { status: 'converted', more: { po_no: request.order } });
    }
  }
  if (kind === 'memo_return' || kind === 'memo_keep') {
    // Only what was really closed is billed, which may be less than was asked for. A return
    // changes the memo and makes no invoice.
    const closed = closeMemoLines(book, lines, kind === 'memo_keep' ? 'kept' : 'returned');
    const inHand = { courier: 'Kept from memo', tracking: '', dispatched: now, delivered: now };
    // A colleague may have kept or returned the pieces in the meantime.
    if (!closed.length) request.answer = 'These pieces were no longer on your memo.';
    else if (kind === 'memo_keep') addInvoice(book, now, closed).shipment = inHand;
  }
}

/** Returns the pieces that were still on approval, so that a repeated request bills none twice. */
function closeMemoLines(book: Book, asked: Line[], outcome: 'kept' | 'returned') {
  const onMemo = book.memos.flatMap(({ lines }) => lines);
  return asked.flatMap(({ piece, pcs }) => {
    // Finds the first memo line of this piece that still has some out on approval.
    const line = onMemo.find((one) => one.piece === piece && one.sent > one.kept + one.returned);
    if (!line) return [];
    // With 3 sent, 1 returned and 5 asked for, the count is 2.
    const count = Math.min(pcs, line.sent - line.kept - line.returned);
    // Changes the memo's own line, which is why the same request finds nothing left the next time.
    line[outcome] += count;
    return priced(book, piece, count);
  });
}
