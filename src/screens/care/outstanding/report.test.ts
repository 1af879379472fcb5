/*
 * Runs raw server-like values through the readers and checks the figures and texts that come out,
 * covering bare bills, a summary without a report, and purchases of different shapes. No request
 * or component is involved.
 */
import { expect, it } from 'vitest';

import { readPurchases } from './purchases';
import { asReport, balanceOf, settledBills } from './report';
import { readMyStatus } from '../myStatus';
import { outstandingLine } from '../requests/request';

it('builds a report from bare bills', () => {
  const report = asReport({
    success: true,
    bills: [
      { outstanding_amount: '100', is_overdue: true },
      { outstanding_amount: 50, is_overdue: true, age_bucket: 'b31_60' },
      { outstanding_amount: 30 },
      { id: 'credit', outstanding_amount: -20, settled_on: '2025-01-15' },
      { id: 'paid', outstanding_amount: null, voucher_date: '2025-03-01' },
      { id: 'unreadable' },
    ],
  })!;
  // The total is 100 + 50 + 30 − 20 + 0 = 160; the unreadable bill is dropped. Not due is 30 − 20
  // = 10, yet its bucket holds 30, since a credit is not pending and stays out of the buckets.
  expect(report.totals).toMatchObject({
    total_outstanding: 160,
    overdue_amount: 150,
    not_due_amount: 10,
    buckets: { not_due: 30, b0_30: 100, b31_60: 50, b61_90: 0 },
  });
  // The paid bill has no settled_on, so its voucher_date of 2025-03-01 is compared with the
  // credit's 2025-01-15 and comes first.
  expect(settledBills(report.bill_rows).map(({ id }) => id)).toEqual(['paid', 'credit']);
  for (const money_visible of [false, 0, '0']) {
    expect(asReport({ success: true, money_visible, bills: [] })).toBeNull();
  }
});

it('keeps the ledger’s symbol and overdue amount when only the summary arrived', () => {
  const money = { outstanding: 150000, overdue: 20000, currency: '₹' };
  const status = readMyStatus({ success: true, money })!;
  // Indian grouping turns 150000 into 1,50,000.
  expect(outstandingLine(status)).toBe('Outstanding ₹1,50,000');
  expect(balanceOf(null, status.money)).toEqual({
    symbol: '₹',
    total: 150000,
    remark: '₹20,000.00 of it is past its due date',
  });
  expect(balanceOf(null, null).remark).toMatch(/could not fetch/);
});

it.each([
  [
    {
      voucher_no: 'S-1',
      items: [
        { amount: 5, pcs: 1 },
        { amount: '7', pcs: 2 },
      ],
    },
    { title: 'S-1', description: '2 items', amount: 12, quantity: '3 pcs' },
  ],
  [
    {
      total_amount: 0,
      amount: 9,
      items: [{ design: 'R7', category: 'Rings ', size: 12, qty: 2.4 }],
    },
    { title: 'R7', description: 'Rings · 12', amount: 0, quantity: '2' },
  ],
  [
    { item_count: 4, amount: 9 },
    { title: '—', description: '4 items', amount: 9, quantity: '' },
  ],
])('summarises the purchase %j', (order, summary) =>
  expect(readPurchases({ success: true, orders: [order] })).toMatchObject([summary]),
);
