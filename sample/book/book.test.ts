/*
 * Checks that a generated book gives the same debt from every side, and that answered requests
 * change it as they should. `open` builds a fresh shop, and its `request` sends an enquiry,
 * schedules the fulfilment and advances the clock by the answering delay, so the effect can be
 * read at once. The first group only reads and shares one book per account. The tests that make
 * requests each start from a shop of their own.
 */
import { describe, expect, it } from 'vitest';

import { outstandingOf, statementOf } from './accounts';
import { DAY, day, lineState, sumOf } from './book';
import { fulfilLater } from './fulfil';
import { bookOf } from './lookup';
import { documentsOf, memoRecords } from './records';
import { allPieces } from '../data/pieces';
import { ANSWERING, enquire, lineOf, type Enquiry } from '../enquiries';
import type { Body } from '../router';
import { notificationsOf } from '../routes/notifications';
import { salesDocsOf } from '../shopping/salesDocs';
import { ShopState } from '../state';

/**
 * `book` is fetched once and read again after requests, so the tests rely on requests changing
 * this same object. `owed` is a function because the debt must be worked out anew each time.
 */
function open(email = 'anaya@mehta.example') {
  const shop = new ShopState();
  const user = shop.customerWith(email)!;
  const book = bookOf(shop, user)!;
  const owed = () => outstandingOf(book, shop.now()).total;
  const request = (kind: string, lines: Enquiry['lines'], fields?: Body) => {
    const enquiry = enquire(shop, user.id, { kind, lines });
    fulfilLater(shop, user, enquiry, fields);
    shop.advanceClock(ANSWERING);
    return enquiry.answer;
  };
  return { shop, book, owed, request };
}

describe.each(['anaya@mehta.example', 'marta@costa.example'])('the book of %s', (email) => {
  const { shop, book, owed } = open(email);
  const now = shop.now();

  it('owes the same by bills, by age, by ledger and by documents', () => {
    const ages = Object.values(outstandingOf(book, now).buckets);
    // An empty bucket would leave its age group untested, so even the smallest must be above zero.
    expect(Math.min(...ages)).toBeGreaterThan(0);
    expect(sumOf(ages, Number)).toBe(owed());
    expect(statementOf(book, now).closing).toBe(owed());
    // A later start moves older entries into the opening balance and must leave the closing one
    // unchanged.
    expect(statementOf(book, now, { from: day(now - 60 * DAY) }).closing).toBe(owed());
    // Only payments are subtracted below, so the sales documents must already count credit notes
    // as negative.
    const billed = sumOf(documentsOf(book, 'sales', now), ({ amount }) => amount);
    expect(billed - sumOf(book.payments, ({ amount }) => amount)).toBe(owed());
  });

  it('bills each finished order line once, and has lines in every state', () => {
    const ordered = book.orders.flatMap(({ lines }) => lines);
    const billed = book.invoices.flatMap(({ lines }) => lines);
    // Equal lengths, together with the next check that each invoiced line is found by identity,
    // rule out both a line billed twice and a billed line that belongs to no order.
    expect(billed).toHaveLength(ordered.filter(({ invoice }) => invoice).length);
    expect(ordered.every((line) => !line.invoice || billed.includes(line))).toBe(true);
    // Six is the number of members of `LineState`.
    expect(new Set(ordered.map(lineState)).size).toBe(6);
    expect(new Set(book.orders.map(({ no }) => no)).size).toBe(book.orders.length);
  });
});

describe('an answered request', () => {
  it('bills a kept memo piece once, however often it is asked', () => {
    const { shop, book, owed, request } = open();
    const before = owed();
    const { stock_id } = memoRecords(book, shop.now())[0]!;
    expect(request('memo_keep', [lineOf(stock_id)])).toContain('The invoice');
    // Once the piece is kept, neither keeping nor returning it may succeed.
    for (const kind of ['memo_keep', 'memo_return']) {
      expect(request(kind, [lineOf(stock_id)])).toContain('no longer on your memo');
    }
    // Three requests were made, but the debt grows by one invoice, the newest, which stands first.
    expect(owed()).toBe(before + book.invoices[0]!.amount);
    expect(memoRecords(book, shop.now()).map((row) => row.stock_id)).not.toContain(stock_id);
  });

  it('settles the named bill first and keeps an overpayment as credit', () => {
    const { shop, book, owed, request } = open();
    const newest = book.invoices[0]!;
    // The lower-case number and the amount given as text check that both are converted before use.
    request('payment', [], { amount: '10.50', invoice_no: newest.no.toLowerCase() });
    expect(newest.settled).toBe(10.5);
    // Pays everything and 100 more. No bill is settled beyond its amount, so 0 is owed, while the
    // ledger credits the whole payment and closes at -100.
    request('payment', [], { amount: owed() + 100 });
    expect([owed(), statementOf(book, shop.now()).closing]).toEqual([0, -100]);
  });

  it('is a quotation among the documents of a customer without a book', () => {
    const shop = new ShopState();
    const layla = shop.customerWith('layla@haddad.example')!;
    // One piece with a list price and one without, so that both ways of pricing are covered.
    const listed = allPieces().find(({ price }) => price !== null)!;
    const unlisted = allPieces().find(({ price }) => price === null)!;
    const lines = [lineOf(listed.id, 2), lineOf(unlisted.id)];
    fulfilLater(shop, layla, enquire(shop, layla.id, { kind: 'quotation', lines }));
    shop.advanceClock(ANSWERING);
    // The listed piece is quoted at 0.94 of its price, the other at the 900 of `QUOTED_PRICE`.
    expect(salesDocsOf(shop).at(-1)).toMatchObject({
      customer_id: layla.id,
      type: 'quotation',
      items: [
        { product_id: listed.id, qty: 2, price: Math.round(listed.price! * 0.94) },
        { product_id: unlisted.id, qty: 1, price: 900 },
      ],
    });
    expect(notificationsOf(shop, layla)[0]!.message).toContain('among your documents');
  });
});
