/*
 * Checks the account rules with small tables of inputs and results: period dates, typed amounts,
 * yearly totals, the net balance and the CSV file.
 */
import { expect, it } from 'vitest';

import { toDay } from '@/lib/dates';

import {
  isValidAmount,
  rangeDates,
  readAccount,
  readStatement,
  readYearInvoiced,
  yearTotals,
} from './account';
import { statementFile } from './statementCsv';

// With today as 2026-03-05, a house day of the 6th is taken as the end because it is exactly one
// day ahead, while the 31st is ignored.
it.each([
  ['', '', '', '', ''],
  ['30', '', '', '2026-02-03', '2026-03-05'],
  ['ytd', '', '', '2026-01-01', '2026-03-05'],
  ['custom', '2025-01-31', '2025-2', '2025-01-31', ''],
  ['30', '', '', '2026-02-03', '2026-03-06', '2026-03-06'],
  ['ytd', '', '', '2026-01-01', '2026-03-05', '2026-03-31'],
] as const)(
  'the period "%s" gives its dates',
  (period, typedFrom, typedTo, from, to, houseDay?) => {
    expect(rangeDates(period, typedFrom, typedTo, '2026-03-05', houseDay)).toEqual({ from, to });
  },
);

it('accepts only a plain amount above zero', () => {
  const valid = ['12.50', '7', ' 15 '];
  const invalid = ['12.', '.5', '0', '0.00', '1,000', '-5', '1e3', '9'.repeat(400)];
  // One comparison covers both lists: a refused valid amount or an accepted invalid one changes
  // the result. The 400 nines match the pattern but overflow to infinity.
  expect([...valid, ...invalid].filter(isValidAmount)).toEqual(valid);
});

// A surplus of exactly 0.5 is no charge, and a report of another year gives way to the goods'
// 1000.
it.each([
  [2026, 1040, 1040, 40],
  [2026, 1000.5, 1000.5, 0],
  [2025, 1040, 1000, 0],
])('a report of %i over %d gives the year %d and charges %d', (year, sum, invoiced, charges) => {
  const categories = [{ name: 'Rings', category: '', pcs: 2, amount: 1000 }];
  const report = readYearInvoiced({ success: true, year, kpis: { invoiced: sum } });
  const totals = yearTotals({ year: '2026', categories, topDesigns: [] }, report);
  expect(totals).toMatchObject({ invoiced, charges });
});

// An end date in 2020 leaves the net unknown, and without outstanding figures there is no credit.
it.each([
  [{ outstanding: { total: 900 }, statement: { closing: 650 } }, '', 650, 250],
  [{ outstanding: { total: 900 }, statement: { closing: 650 } }, toDay(new Date()), 650, 250],
  [{ outstanding: { total: 900 }, statement: { closing: 650 } }, '2020-12-31', null, 0],
  [{ outstanding: { total: 900 } }, '', null, 0],
  [{ statement: { closing: -650 } }, '', -650, 0],
])('with %j up to "%s", %d is owed net, with %d of credit', (response, to, owed, credit) =>
  expect(readAccount(response, to)).toMatchObject({ netOwed: owed, unadjustedCredit: credit }),
);

it('exports the ledger as it was sent, under a safe name', () => {
  // Quotes, a comma and a line break in one text test the escaping, and `debit` must keep its
  // final zero.
  const rows = [{ date: '5/3', particulars: '18" chain,\n2" rose', debit: '10.50', credit: 0 }];
  expect(statementFile(readStatement({ from: '../a b', rows }))).toEqual({
    name: 'statement_.._a_b_.csv',
    text: '"Date","Type","Particulars","Debit","Credit","Balance"\n"5/3","","18"" chain,\n2"" rose","10.50","0",""',
  });
});
