/** All functions that change a book. Both its history and new requests use them. */
import { DAY, valueOf } from './book';
import type { Book, Invoice, Line, Order, OrderLine, Quotation } from './book';
import type { Piece } from '../data/pieces';
import { currencyOf, exchange, tradePrice } from '../records';

/** In US dollars, for a piece that has no list price. */
export const QUOTED_PRICE = 900;

/**
 * Sets `prices` to true whatever the owner's own setting is. Only if `tradePrice` gives no price
 * is `QUOTED_PRICE` converted to the owner's currency. `amount` covers the whole quantity: 3
 * pieces at 900 make 2700.
 */
export function priced({ owner }: Book, piece: Piece, pcs = 1): Line {
  const price =
    tradePrice(piece, { ...owner, prices: true }) ??
    Math.round(exchange(QUOTED_PRICE, currencyOf(owner)));
  return { piece, pcs, amount: pcs * price };
}

/**
 * Documents and lines share one counter, so no two kinds get the same id from it. After 1000 an
 * invoice becomes INV-1001.
 */
function numbered(book: Book, prefix = '') {
  const id = ++book.lastId;
  return { id, no: prefix ? `${prefix}-${id}` : String(id) };
}

export function addQuotation(book: Book, at: number, lines: Line[]): Quotation {
  const quotation = { ...numbered(book, 'QO'), at, due: at + 30 * DAY, lines };
  book.quotations.unshift(quotation);
  return quotation;
}

export function addOrder(book: Book, at: number, lines: (Line & Partial<OrderLine>)[]): Order {
  // The order takes its number before its lines do: after 2000 it is 2001 and its lines start at
  // 2002. `id` comes last in each line to replace an existing one, while `note` comes first so
  // that a given note wins.
  const order = {
    ...numbered(book),
    at,
    due: at + 35 * DAY,
    lines: lines.map((line) => ({ note: '', ...line, id: ++book.lastId })),
  };
  book.orders.unshift(order);
  return order;
}

export function addInvoice(book: Book, at: number, lines: Line[], charges = 0): Invoice {
  const due = at + book.paymentDays * DAY;
  const amount = valueOf(lines) + charges;
  // Holds the given line objects, not copies, as `OrderLine.invoice` requires.
  const invoice = { ...numbered(book, 'INV'), at, due, lines, charges, amount, settled: 0 };
  book.invoices.unshift(invoice);
  return invoice;
}

function settle(invoice: Invoice, amount: number, at: number) {
  // Rounding at each step keeps fractions from adding up, so that a fully paid bill reaches
  // exactly 0 in `stillOpen`.
  invoice.settled = cents(invoice.settled + amount);
  invoice.settledAt = at;
}

export const cents = (amount: number) => Math.round(amount * 100) / 100;
export const stillOpen = ({ amount, settled }: Invoice) => cents(amount - settled);

export function addReturn(book: Book, at: number, invoice: Invoice, lines: Line[]) {
  // Only the value of the pieces is credited; the invoice's charges remain owed.
  const amount = valueOf(lines);
  book.returns.unshift({ ...numbered(book, 'CN'), at, lines, amount, invoice });
  settle(invoice, amount, at);
}

/** Pays the named bill first, then the oldest ones. The remainder becomes a credit. */
export function addPayment(book: Book, at: number, amount: number, invoiceNo = '') {
  // As a number, the match can be subtracted in the sort: the named bill has 1 and comes first,
  // and the others fall back to their dates.
  const isNamed = ({ no }: Invoice) => Number(no === invoiceNo.toUpperCase());
  const open = book.invoices
    .filter((invoice) => stillOpen(invoice) > 0)
    .sort((a, b) => isNamed(b) - isNamed(a) || a.at - b.at);
  const invoices: Invoice[] = [];
  let left = amount;
  for (const invoice of open) {
    const part = Math.min(left, stillOpen(invoice));
    // Ends the loop once the money is used up, so that untouched bills are not listed on the
    // payment. A payment of 150 on bills of 100 and 80 settles 100, then 50.
    if (part <= 0) break;
    settle(invoice, part, at);
    invoices.push(invoice);
    left = cents(left - part);
  }
  // Records the full amount, including what no bill took up, so that an overpayment shows in the
  // ledger as credit.
  book.payments.unshift({ ...numbered(book, 'RCP'), at, amount, invoices });
}
