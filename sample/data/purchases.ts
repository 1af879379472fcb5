/*
 * Makes up a trade customer's bills and derives two views from them: what is unpaid, grouped by
 * days past due, and a ledger with a running balance. `invoicesOf` comes first, since the other
 * two take its result and only read it. Times stay in milliseconds until `day` turns them into
 * text for the output.
 */
import type { Customer } from './people';
import { allPieces, type Piece } from './pieces';
import { seededRandom } from './random';

export interface Invoice {
  id: number;
  no: string;
  /** Milliseconds. */
  at: number;
  due: number;
  lines: { piece: Piece; pcs: number; amount: number }[];
  amount: number;
  settled: number;
}

const DAY = 86_400_000;
/**
 * Gives the UTC date, such as 2026-03-01, whatever the time zone of the machine.
 */
export const day = (at: number) => new Date(at).toISOString().slice(0, 10);

/** What a trade customer bought in the last year, newest first, in the customer's currency. */
export function invoicesOf(
  customer: Customer,
  now: number,
  priceOf: (piece: Piece) => number | null,
): Invoice[] {
  if (!customer.trade?.ledger) return [];
  const c = seededRandom(customer.id);
  let at = now - 4 * DAY;
  return Array.from({ length: 16 }, (_, index) => {
    const lines = Array.from({ length: c.whole(1, 5) }, () => {
      const piece = c.one(allPieces());
      const pcs = c.whole(1, 2);
      return { piece, pcs, amount: pcs * (priceOf(piece) ?? 900) };
    });
    const amount = lines.reduce((sum, line) => sum + line.amount, 0);
    const due = at + 45 * DAY;
    // Old bills are paid; of the recent ones a part, or nothing yet.
    const open = index < 6 && c.is(0.75);
    const settled = open ? Math.round(c.is(0.3) ? amount * 0.4 : 0) : amount;
    // For customer 101 the ids run from 7056 for the newest bill down to 7041. The blocks are 40
    // apart, so ids stay unique while the last two digits of the customer ids differ.
    const id = 7000 + (customer.id % 100) * 40 + (16 - index);
    const invoice = { id, no: `INV-${id}`, at, due, lines, amount, settled };
    at -= c.whole(9, 34) * DAY;
    return invoice;
  });
}

/** What is still open, bill by bill and by age. */
export function outstandingOf(invoices: Invoice[], now: number, symbol: string) {
  const open = invoices.filter(({ amount, settled }) => amount > settled);
  const bills = open.map(({ no, due, amount, settled }) => ({
    voucher_no: no,
    bill_no: no,
    due_date: day(due),
    ...{ amount, settled, outstanding: amount - settled },
    days_past_due: Math.max(0, Math.floor((now - due) / DAY)),
  }));
  // Both ends are included, and days are whole numbers, so no bill falls between 30 and 31. A bill
  // counts as not due until a full day has passed after `due`.
  const total = (from: number, to: number) =>
    bills
      .filter(({ days_past_due: days }) => days >= from && days <= to)
      .reduce((sum, bill) => sum + bill.outstanding, 0);
  return {
    symbol,
    bills,
    total: total(0, Infinity),
    overdue: total(1, Infinity),
    buckets: {
      not_due: total(0, 0),
      d0_30: total(1, 30),
      d31_60: total(31, 60),
      d61_90: total(61, 90),
      d90p: total(91, Infinity),
    },
  };
}

/** The ledger of a period: every bill and every payment, oldest first. */
export function statementOf(invoices: Invoice[], from: number, to: number) {
  const entries = invoices
    .flatMap(({ no, at, due, amount, settled }) => [
      { at, type: 'Sales', particulars: `Invoice ${no}`, debit: amount, credit: 0 },
      ...(settled
        ? [
            {
              at: due - 3 * DAY,
              type: 'Receipt',
              particulars: `Payment for ${no}`,
              debit: 0,
              credit: settled,
            },
          ]
        : []),
    ])
    .sort((a, b) => a.at - b.at);
  const opening = entries
    .filter(({ at }) => at < from)
    .reduce((sum, { debit, credit }) => sum + debit - credit, 0);
  // Changed inside `map`, so the entries must already be sorted. With an opening of 1000, a
  // receipt of 400 gives 600, which is also the closing balance if no entry follows.
  let balance = opening;
  const rows = entries
    .filter(({ at }) => at >= from && at <= to)
    .map(({ at, ...entry }) => {
      balance += entry.debit - entry.credit;
      return { date: day(at), ...entry, balance };
    });
  return { from: day(from), to: day(to), opening, closing: balance, rows };
}
