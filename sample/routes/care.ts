/*
 * Gives customers a view of their account: status, open bills, past purchases and requests to the
 * showroom. Figures about money come through one check of whether the user may see accounts, and
 * each route decides what to send when there is no ledger to show. Bills are turned into records
 * with the open amount and the days past due, from which the totals of the oldest debt follow.
 */
import type { FastifyInstance } from 'fastify';

import { outstandingOf } from '../book/accounts';
import { day, daysBetween, type Invoice } from '../book/book';
import { stillOpen } from '../book/entries';
import { bookOf, seesAccounts } from '../book/lookup';
import { documentsOf, lineRecord } from '../book/records';
import { askShowroom, showroomRequestsOf } from '../care/showroomRequests';
import { profileOf, type Customer } from '../data/people';
import { accountSymbol } from '../records';
import { refuse, storefront, text } from '../router';
import type { ShopState } from '../state';

/**
 * 99 points give none, 100 give silver and 1000 give gold. Missing points count as 0.
 */
const tierOf = ({ points = 0 }: Customer) =>
  points >= 1000 ? 'gold' : points >= 100 ? 'silver' : 'none';

function billRecord(invoice: Invoice, now: number) {
  const open = stillOpen(invoice);
  // Only a bill with an open amount can be late. Ten days after the due date an open bill has 10
  // days past due, and a settled one has 0. A bill not yet due is held at 0 too.
  const late = open > 0 ? Math.max(0, daysBetween(invoice.due, now)) : 0;
  return {
    id: invoice.id,
    voucher_no: invoice.no,
    voucher_date: day(invoice.at),
    due_date: day(invoice.due),
    bill_amount: invoice.amount,
    settled_amount: invoice.settled,
    settled_on: invoice.settledAt && day(invoice.settledAt),
    outstanding_amount: open,
    is_overdue: late > 0,
    days_past_due: late,
  };
}

/** A customer's summary, bills and purchases, and the requests to the showroom. */
export function care(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);
  // Undefined has two causes: the user may not see accounts, or has no book. Callers tell them
  // apart by the user's trade entry.
  const ledgerOf = (user: Customer) => (seesAccounts(user) ? bookOf(shop, user) : undefined);
  const requestsOf = (user: Customer) =>
    showroomRequestsOf(shop).filter(({ customer }) => customer === user.id);

  function moneyOf(user: Customer, ccode: string | undefined) {
    const book = ledgerOf(user);
    // Null means that the amounts are withheld, which is different from the zeros for a private
    // customer below.
    if (!book && user.trade) return null;
    const currency = accountSymbol(user, ccode);
    // Private customers pay when they order.
    if (!book) return { outstanding: 0, total: 0, overdue: 0, not_due: 0, currency };
    const { total, overdue, buckets } = outstandingOf(book, shop.now());
    return { outstanding: total, total, overdue, not_due: buckets.not_due, currency };
  }

  own.get('/me/status', ({ user, query }) => {
    // This takes the book directly, so open quotations are counted even for users who may not see
    // the accounts.
    const book = bookOf(shop, user);
    const quotations = book ? documentsOf(book, 'qo', shop.now()) : [];
    return {
      customer: { name: profileOf(user).name },
      membership: { tier: tierOf(user) },
      counts: {
        open_requests: requestsOf(user).filter(({ answer }) => !answer).length,
        open_documents: quotations.filter(({ status }) => status === 'Open').length,
      },
      money: moneyOf(user, query.ccode),
    };
  });

  own.get('/me/outstanding', ({ user, query }) => {
    const book = ledgerOf(user);
    // Trade users learn that the money is hidden, while private customers get an empty list of
    // bills.
    if (!book) return user.trade ? { money_visible: false } : { bills: [], as_of: day(shop.now()) };
    const { total, overdue, buckets } = outstandingOf(book, shop.now());
    // The book lists invoices newest first, so the bills run from the oldest. The reversal works
    // on the new array from map and leaves the book as it is.
    const bills = book.invoices.map((invoice) => billRecord(invoice, shop.now())).reverse();
    const open = bills.filter(({ outstanding_amount }) => outstanding_amount > 0);
    const { not_due, d0_30, d31_60, d61_90, d90p } = buckets;
    // Settled bills are listed only with history=1. The oldest age comes from open bills alone,
    // and the extra 0 keeps it at 0 when there are none.
    return {
      rep: {
        symbol: accountSymbol(user, query.ccode),
        as_of: day(shop.now()),
        bill_rows: query.history === '1' ? bills : open,
        totals: {
          total_outstanding: total,
          overdue_amount: overdue,
          not_due_amount: not_due,
          oldest_days: Math.max(0, ...open.map(({ days_past_due }) => days_past_due)),
          buckets: { not_due, b0_30: d0_30, b31_60: d31_60, b61_90: d61_90, b90p: d90p },
        },
      },
    };
  });

  own.get('/purchase-history', ({ user, query }) => {
    // Without a visible ledger the history is empty. A missing or zero page size becomes 50.
    const invoices = ledgerOf(user)?.invoices ?? [];
    return {
      orders: invoices.slice(0, Number(query.per) || 50).map(({ no, at, amount, lines }) => ({
        voucher_no: no,
        date: day(at),
        total_amount: amount,
        items: lines.map((line) => ({ ...lineRecord(line), size: line.piece.size })),
      })),
    };
  });

  own.get('/requests', ({ user }) => ({ requests: requestsOf(user) }));
  own.post('/requests', ({ user, body }) => {
    const asked = { kind: text(body.kind), subject: text(body.subject), body: text(body.body) };
    // Only the subject is required; the kind and the body may be empty.
    if (!asked.subject) refuse('Please say what you need.');
    return { request: askShowroom(shop, user.id, asked) };
  });
}
