/** An account's open bills and ledger. */
import { day, daysBetween, sumOf, type Book } from './book';
import { cents, stillOpen } from './entries';

/** The open bills, oldest first, and their amounts by age. */
export function outstandingOf({ invoices }: Book, now: number) {
  // `filter` makes a new array, so `reverse` leaves the book's own newest-first list as it is.
  const bills = invoices
    .filter((invoice) => stillOpen(invoice) > 0)
    .reverse()
    .map((invoice) => ({
      voucher_no: invoice.no,
      bill_no: invoice.no,
      due_date: day(invoice.due),
      amount: invoice.amount,
      settled: invoice.settled,
      outstanding: stillOpen(invoice),
      days_past_due: Math.max(0, daysBetween(invoice.due, now)),
    }));
  // Both bounds are included. `days_past_due` is a whole number, so ranges that meet at 30 and 31
  // count no bill twice and miss none.
  const total = (from: number, to: number) => {
    const aged = bills.filter(({ days_past_due: days }) => days >= from && days <= to);
    return cents(sumOf(aged, ({ outstanding }) => outstanding));
  };
  // A bill less than a full day past its due time has 0 days and counts as not due. The four later
  // buckets together cover the same bills as `overdue`.
  return {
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

/** Every invoice, credit note and payment, oldest first. */
function ledgerOf({ invoices, returns, payments }: Book) {
  // Keeps the exact time beside the row, because `date` holds only the day and could not order two
  // entries of one day.
  const entry = (at: number, type: string, particulars: string, debit: number, credit: number) => ({
    at,
    row: { date: day(at), type, particulars, debit, credit },
  });
  // The sort is stable, so at equal times invoices come before returns, and returns before
  // payments.
  return [
    ...invoices.map(({ at, no, amount }) => entry(at, 'Sales', `Invoice ${no}`, amount, 0)),
    ...returns.map(({ at, no, amount, invoice }) =>
      entry(at, 'Return', `Credit note ${no} on ${invoice.no}`, 0, amount),
    ),
    ...payments.map(({ at, amount, invoices: paid }) => {
      const bills = paid.map(({ no }) => no).join(', ');
      return entry(at, 'Receipt', bills ? `Payment for ${bills}` : 'Advance', 0, amount);
    }),
  ]
    .sort((a, b) => a.at - b.at)
    .map(({ row }) => row);
}

/** The ledger from one day to another (yyyy-MM-dd, both included); by default all of it. */
export function statementOf(book: Book, now: number, period: { from?: string; to?: string } = {}) {
  const ledger = ledgerOf(book);
  // `||` makes an empty string count as no date too. An empty ledger starts today.
  const from = period.from || (ledger[0]?.date ?? day(now));
  const to = period.to || day(now);
  // Dates in the form yyyy-MM-dd sort as text in the order of time.
  const earlier = ledger.filter(({ date }) => date < from);
  const opening = cents(sumOf(earlier, ({ debit, credit }) => debit - credit));
  let balance = opening;
  // `balance` runs on from row to row, so the rows must stay oldest first. With an opening of 300,
  // a payment of 100 gives 200. With no rows in the period, the closing balance equals the opening
  // one.
  const rows = ledger
    .filter(({ date }) => date >= from && date <= to)
    .map((row) => ({ ...row, balance: (balance = cents(balance + row.debit - row.credit)) }));
  return { from, to, opening, closing: balance, rows };
}
