/*
 * Pins down how loosely shaped server records become documents, items, colours and request texts.
 * The tables compare only the fields they list, so other fields may change unnoticed.
 */
import { expect, test } from 'vitest';

import { orderAgainRequest, readItem, readQuotationRef, readSalesDoc, sc } from './salesDoc';

// A grand_total of 0 wins over total, because 0 counts as filled. With no total at all, the sum is
// 100 - 10 + 3 = 93.
test.each([
  [
    { po_no: 'P-1', grand_total: 0, total: 5 },
    { number: 'P-1', total: 0, status: 'draft' },
  ],
  [
    { id: 4, amount: '7' },
    { number: '#4', total: 7 },
  ],
  [{ subtotal: 100, discount_amount: 10, tax_amount: '3' }, { total: 93 }],
  [{ doc_date: '2026-03-05' }, { date: '2026-03-05', createdAt: '2026-03-05' }],
  [{ tax_percent: '3.00' }, { number: '#', total: null, taxPercent: '3.00' }],
])('the document %j', (doc, expected) => expect(readSalesDoc(doc)).toMatchObject(expected));

test.each([
  [
    { pricecode: 1200, item_code: 'R-1', qty: 0 },
    { price: 1200, code: 'R-1', qty: 1 },
  ],
  [
    { price: 0, pricecode: 1200, qty: '3' },
    { price: 0, code: '', qty: 3 },
  ],
])('the item %j', (item, expected) => expect(readItem({ id: 1, ...item })).toMatchObject(expected));

// "Approved, sent" matches two patterns and must turn green, so the order of the checks in sc
// matters; null takes the fallback colours.
test('the first matching status word decides the colour', () => {
  const colours = ['Approved, sent', 'pending', 'CANCELLED', null].map((status) => sc(status).bg);
  expect(colours).toEqual(['#dcfce7', '#dbeafe', '#fee2e2', '#fef3c7']);
});

test('ordering again counts a line without a quantity once', () => {
  const doc = readSalesDoc({ id: 9, items: [{ name: 'Ring' }, { name: 'Band', qty: 2 }] });
  expect(orderAgainRequest(doc)).toMatchObject({
    subject: 'Order again — #9',
    body: 'Ring × 1\nBand × 2',
  });
});

test('a formal document shows its day, and an amount of 0', () => {
  const doc = readQuotationRef({ id: 1, created_at: '2026-03-05T10:20:00Z', amount: 0 });
  expect(doc?.facts).toBe('2026-03-05 · 0');
});
