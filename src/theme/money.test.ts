/*
 * Pins down the exact text of formatted amounts and numbers, and how an ERP amount is converted
 * and its currency chosen. The display currency lives in the money module and outlasts a test, so
 * the currency cases set it themselves and a hook puts dollars back afterwards.
 */
import { afterEach, describe, expect, it } from 'vitest';

import { erpMoney, convFromINR, ERP_DEFAULT_CUR, pickDefaultCurrency } from './erpCurrency';
import {
  fixedNumber,
  getDisplayCurrency,
  groupNumber,
  money,
  setDisplayCurrency,
  type NumberFormat,
} from './money';

const DOLLARS = { code: 'USD', symbol: '$', factor: 1 };
const RUPEES = { code: 'INR', symbol: '₹', factor: 1 };
afterEach(() => setDisplayCurrency(DOLLARS));

describe('an amount in the chosen currency', () => {
  // The factor is applied before rounding: 1234567 × 0.012 = 14814.804 gives $14,815. Halves go
  // up, not away from zero, so 2.5 becomes 3 but -2.5 becomes -2, and -0.4 rounds to a zero
  // without a minus sign.
  it.each([
    [RUPEES, 999, '₹999'],
    [RUPEES, 1000, '₹1,000'],
    [RUPEES, 12345, '₹12,345'],
    [RUPEES, 100000, '₹1,00,000'],
    [RUPEES, 1234567, '₹12,34,567'],
    [{ ...DOLLARS, factor: 0.012 }, 1234567, '$14,815'],
    [DOLLARS, 1234567, '$1,234,567'],
    [DOLLARS, -1234.6, '-$1,235'],
    [DOLLARS, 2.5, '$3'],
    [DOLLARS, -2.5, '-$2'],
    [DOLLARS, -0.4, '$0'],
    [DOLLARS, '1200', '$1,200'],
    [DOLLARS, '1,200', '$1,200'],
    [DOLLARS, null, '$0'],
    [DOLLARS, {}, '$0'],
    [DOLLARS, Infinity, '$0'],
  ])('%j: %j is %s', (currency, amount, text) => {
    setDisplayCurrency(currency);
    // The second argument is ignored, so € must not turn up in the text.
    expect(money(amount, '€')).toBe(text);
  });

  it('ignores an invalid currency', () => {
    setDisplayCurrency({ code: 'EUR', factor: 0.9 });
    setDisplayCurrency(null);
    expect(getDisplayCurrency()).toEqual(DOLLARS);
    // This option has a symbol, so it is taken: the missing code becomes USD, and the factor 0,
    // not being positive, becomes 1.
    setDisplayCurrency({ symbol: '€', factor: 0 });
    expect(getDisplayCurrency()).toEqual({ code: 'USD', symbol: '€', factor: 1 });
  });
});

describe('numbers', () => {
  // Rounding shifts the decimal exponent in the number's text: 1.005 becomes 100.5, then 101, then
  // 1.01. Trailing zeros are cut from the fraction only, so 100 stays 100.
  it.each<[unknown, NumberFormat | undefined, string]>([
    [1234567, undefined, '1,234,567'],
    ['1234.5', undefined, '1,234.5'],
    [12.34567, undefined, '12.346'],
    [1234.567, { decimals: 2 }, '1,234.57'],
    [1.005, { decimals: 2 }, '1.01'],
    [-1.005, { decimals: 2 }, '-1.01'],
    [-0.001, { decimals: 2 }, '0'],
    [999.999, { decimals: 2, fixed: true }, '1,000.00'],
    [1e-7, { decimals: 2, fixed: true }, '0.00'],
    [1234567.5, { decimals: 2, fixed: true, indian: true }, '12,34,567.50'],
    ['none', { decimals: 2, fixed: true }, '0.00'],
    [100, { decimals: 0 }, '100'],
  ])('%j with %j is written %s', (value, format, text) => {
    expect(groupNumber(value, format)).toBe(text);
  });

  it('are formatted by fixedNumber without grouping', () => {
    expect([fixedNumber(1234.005), fixedNumber('x', 3), fixedNumber(-0.001)]).toEqual([
      '1234.01',
      '0.000',
      '0.00',
    ]);
  });
});

describe('ERP amounts', () => {
  // The last case keeps its sign although its digits round to 0, unlike -0.4 in `money`.
  it.each([
    [1234567, false, '₹1,234,567'],
    [1234567, true, '₹1.23M'],
    [1500, true, '₹1.5k'],
    [2000, true, '₹2k'],
    [100.4, true, '₹100'],
    [99.5, true, '₹99.50'],
    [42, true, '₹42'],
    [2.5e9, true, '₹2.50B'],
    [-0.001, false, '-₹0'],
  ])('%d, shortened: %s, is %s', (amount, compact, text) => {
    expect(erpMoney(amount, undefined, compact)).toBe(text);
  });

  it('are converted at a valid rate only', () => {
    const rates = [83, 0, undefined];
    // 8300 / 83 = 100; a zero or missing rate leaves the amount as it was.
    expect(rates.map((rate_inr) => convFromINR(8300, { rate_inr }))).toEqual([100, 8300, 8300]);
  });

  it('default to the requested currency, else the best match', () => {
    const usd = { code: 'USD', symbol: '$' };
    const eur = { code: 'EUR', symbol: '€', is_default: true };
    // `toBe` compares identity, so the option itself must come back. A code requested in lower
    // case beats the default flag.
    expect(pickDefaultCurrency([usd, eur], { default_code: 'usd' })).toBe(usd);
    expect(pickDefaultCurrency([usd, eur])).toBe(eur);
    expect(pickDefaultCurrency([usd, { code: 'EUR' }], { base_currency: 'EUR' }).code).toBe('EUR');
    expect(pickDefaultCurrency([usd])).toBe(usd);
    expect(pickDefaultCurrency([])).toBe(ERP_DEFAULT_CUR);
  });
});
