import { describe, expect, it } from 'vitest';

import { ANSWERING, enquire, lineOf, type Enquiry } from '../enquiries';
import type { Body } from '../router';
import { notificationsOf } from '../routes/notifications';
import { salesDocsOf } from '../shopping/salesDocs';
import { ShopState } from '../state';
import { outstandingOf, statementOf } from './accounts';
import { DAY, day, lineState, sumOf } from './book';
import { fulfilLater } from './fulfil';
import { bookOf } from './lookup';
import { documentsOf, memoRecords } from './records';

function open(email = 'anaya@mehta.example') {
  const shop = new ShopState();
  const user = shop.customerWith(email)!;
  const book = bookOf(shop, user)!;
  const owed = () => outstandingOf(book, shop.now()).total;
  const request = (kind: string, lines: Enquiry['lines'], fields?: Body) => {
    fulfilLater(shop, user, enquire(shop, user.id, { kind, lines }), fields);
    shop.advanceClock(ANSWERING);
  };
  return { shop, book, owed, request };
}

describe.each(['anaya@mehta.example', 'marta@costa.example'])('the book of %s', (email) => {
  const { shop, book, owed } = open(email);
  const now = shop.now();

  it('owes the same by bills, by age, by ledger and by documents', () => {
    const ages = Object.values(outstandingOf(book, now).buckets);
    expect(Math.min(...ages)).toBeGreaterThan(0);
    expect(sumOf(ages, Number)).toBe(owed());
    expect(statementOf(book, now).closing).toBe(owed());
    expect(statementOf(book, now, { from: day(now - 60 * DAY) }).closing).toBe(owed());
    const billed = sumOf(documentsOf(book, 'sales', now), ({ amount }) => amount);
    expect(billed - sumOf(book.payments, ({ amount }) => amount)).toBe(owed());
  });

  it('bills each finished order line once, and has lines in every state', () => {
    const ordered = book.orders.flatMap(({ lines }) => lines);
    const billed = book.invoices.flatMap(({ lines }) => lines);
    expect(billed).toHaveLength(ordered.filter(({ invoice }) => invoice).length);
    expect(ordered.every((line) => !line.invoice || billed.includes(line))).toBe(true);
    expect(new Set(ordered.map(lineState)).size).toBe(6);
    expect(new Set(book.orders.map(({ no }) => no)).size).toBe(book.orders.length);
  });
});

describe('an answered request', () => {
  it('bills a kept memo piece once, however often it is asked', () => {
    const { shop, book, owed, request } = open();
    const before = owed();
    const { stock_id } = memoRecords(book, shop.now())[0]!;
    request('memo_keep', [lineOf(stock_id)]);
    request('memo_keep', [lineOf(stock_id)]);
    expect(owed()).toBe(before + book.invoices[0]!.amount);
    expect(memoRecords(book, shop.now()).map((row) => row.stock_id)).not.toContain(stock_id);
  });

  it('settles the named bill first and keeps an overpayment as credit', () => {
    const { shop, book, owed, request } = open();
    const newest = book.invoices[0]!;
    request('payment', [], { amount: '10.50', invoice_no: newest.no.toLowerCase() });
    expect(newest.settled).toBe(10.5);
    request('payment', [], { amount: owed() + 100 });
    expect([owed(), statementOf(book, shop.now()).closing]).toEqual([0, -100]);
  });

  it('is a quotation among the documents of a customer without a book', () => {
    const shop = new ShopState();
    const thomas = shop.customerWith('thomas@berg.example')!;
    const asked = lineOf(1001, 2);
    fulfilLater(shop, thomas, enquire(shop, thomas.id, { kind: 'quotation', lines: [asked] }));
    shop.advanceClock(ANSWERING);
    expect(salesDocsOf(shop).at(-1)).toMatchObject({
      customer_id: thomas.id,
      type: 'quotation',
      items: [{ product_id: 1001, qty: 2 }],
    });
    expect(notificationsOf(shop, thomas)[0]!.message).toContain('among your documents');
  });
});
