/*
 * Checks the price rules, the profit figures and the question asked before selling below cost. The
 * price functions get their rule as an argument in most cases, so these don't depend on a loaded
 * one. The company code decides how prices are rounded, so it sits in a shared object that one
 * test changes and puts back. The confirmation dialog is mocked, and its recorded calls show what
 * the user would be asked.
 */
import { describe, expect, it, vi } from 'vitest';

import { confirm } from '@/platform/confirm';

import { gpBase, gpTxt, headlinePrice, itemCostOf, myGp } from './prices';
import { gpColor, gpOf, gpText, gpTotals, isUsdDoc } from './profit';
import { confirmBelowCost } from '../dialogs';

/**
 * Hoisted because `vi.mock` moves above the imports, and its factory needs this object.
 */
const build = vi.hoisted(() => ({ company: 'QZ' }));
vi.mock('@/config', async (original) => ({
  ...(await original<object>()),
  // A getter, so that `roundPrice` sees a change of company on its next call; a plain value would
  // stay as it was when the module loaded.
  get COMPANY_CODE() {
    return build.company;
  },
}));
vi.mock('@/platform/confirm');

const rule = (discount_pct: number, gp_multiplier: number) => ({ discount_pct, gp_multiplier });

describe('prices', () => {
  // 1000 less 10% is 900, times 1.2 is 1080, and so 1,100. 3000 × 1.1 is a hair above 3300 in
  // binary and would become 3,400 if that error weren't dropped first. Rounding goes upward, so
  // -150 becomes -100.
  it.each([
    [1000, rule(10, 1.2), false, '$1,100'],
    [1000, rule(10, 1.2), true, '$900'],
    [3000, rule(0, 1.1), false, '$3,300'],
    [-150, rule(0, 1), false, '$-100'],
    [0, rule(0, 1), false, '$0'],
    [null, rule(0, 1), false, '—'],
  ])('rounds %s with %j up to hundreds', (value, pricing, noMultiplier, text) => {
    expect(gpTxt(value, '$', noMultiplier, pricing)).toBe(text);
  });

  // The first line still runs under the other company: -5 comes back unchanged, and an empty text
  // counts as 0. `onTestFinished` restores the company even when an expectation fails.
  it('rounds to cents for Velmora only', ({ onTestFinished }) => {
    expect([1234, -5, ''].map((value) => myGp(value))).toEqual([1300, -5, 0]);
    build.company = 'VELMORA';
    onTestFinished(() => void (build.company = 'QZ'));
    expect(myGp(1234.565)).toBe(1234.57);
    expect(gpTxt(1000, '$', false, rule(10, 1.2))).toBe('$1,080');
  });

  // 1150 rounds up to 1200, so it can't be behind 1300, and 1250 isn't a full hundred at all. In
  // the last row the parts, 1200 + 10, are tried before `gp_amt`.
  it.each([
    [{ gp_amt: 1234 }, 1300, 1234],
    [{ gp_amt: 1150 }, 1300, 1300],
    [{ gp_amt: 1234 }, 1250, 1250],
    [{ gp_amt: 1234, gold_amount: 1200, labour: '10' }, 1300, 1210],
  ])('traces the price of %j, %d, back to %d', (row, price, base) => {
    expect(gpBase(row, price)).toBe(base);
  });

  // Each group of parts counts once, with its first numeric field, so a `diamond_amount` of 0
  // hides the 999. In the last case `cost` wins from a later row because a field is tried in all
  // rows before the next field.
  it.each([
    [[{ cost: 0, item_cost: 500 }], 500],
    [[{ diamond_amount: 300, diamond_cost: 999, labour: 50 }], 350],
    [[{ diamond_amount: 0, diamond_cost: 999 }], null],
    [[{ item_cost: 1 }, null, { cost: 2 }], 2],
  ])('finds the cost of %j', (rows, cost) => expect(itemCostOf(...rows)).toBe(cost));

  // The approval price goes before the general one. The second row starts from 1110, not 1200:
  // less 10% that is 999, and so 1,000, where 1200 would have ended at 1,100.
  it.each([
    [{ co_rate: 2000, general_price: 5000, currency_code: 'chf' }, 'CHF 1,800'],
    [{ general_price: 1200, gp_amt: 1110, currency: 'INR' }, '₹1,000'],
    [{ price: 0, currency_code: 'XYZ', currency: 'INR' }, '$0.00'],
    [{}, '—'],
  ])('heads the card of %j with %s', (row, text) => {
    expect(headlinePrice(row, false, false, rule(10, 1))).toBe(text);
  });
});

describe('profit', () => {
  // A cost of 0 means no figures, hence no text and grey. Without a positive net price a loss is
  // set to -100%, and exactly 25% is already on target.
  it.each([
    [100, 0, '', '#64748b'],
    [0, 50, 'Cost $50 · Profit -$50 (-100%) · Below cost', '#dc2626'],
    [120, '100', 'Cost $100 · Profit $20 (16.7%)', '#d97706'],
    [4000, 3000, 'Cost $3,000 · Profit $1,000 (25%)', '#16a34a'],
  ])('of %s over %s', (net, cost, text, color) => {
    expect([gpText(gpOf(net, cost)), gpColor(gpOf(net, cost))]).toEqual([text, color]);
  });

  // 100 and 80 count twice for `qty` 2; the line without a cost adds nothing to the net sum
  // either.
  it('totals only the lines that have a cost', () => {
    expect(gpTotals([{ net: 100, cost: 80, qty: 2 }, { net: 50 }])).toMatchObject({
      net: 200,
      cost: 160,
      lines: 1,
      missing: 1,
    });
    expect(gpTotals([{ net: 50 }])).toBeNull();
  });

  it('tells dollar documents apart', () => {
    const documents = [
      {},
      { currency: 'US Dollar' },
      { currency_symbol: '$', currency_name: 'SGD' },
    ];
    expect(documents.map(isUsdDoc)).toEqual([true, true, false]);
  });

  // The user's answer is no, so the two results of true show that nothing was asked. The single
  // recorded message confirms it.
  it('asks only about lines below cost, and lists six', async () => {
    const ask = vi.mocked(confirm).mockResolvedValue(false);
    const lines = Array.from({ length: 8 }, (_, i) => ({
      item_code: `V${i}`,
      net: 900,
      cost: 1200,
    }));
    expect(await confirmBelowCost(false, lines)).toBe(true);
    expect(await confirmBelowCost(true, [{ net: -1, cost: 0 }])).toBe(true);
    expect(await confirmBelowCost(true, lines)).toBe(false);
    expect(ask.mock.calls.map(([, message]) => message)).toEqual([
      expect.stringMatching(
        /^8 items are priced below cost:\n\n(• V\d: \$900 < cost \$1,200\n){6}…and 2 more\n\nContinue anyway\?$/,
      ),
    ]);
  });
});
