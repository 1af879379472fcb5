/*
 * Checks which currency `resolveCurrencies` makes active, with what factor, and which rows it
 * lists as usable.
 */
import { describe, expect, it } from 'vitest';

import { resolveCurrencies } from './currency';

/**
 * The EUR row is left out of the list: its `exchange_rate` of 0 isn't replaced by the `rate_inr`
 * of 90.
 */
const ROWS = [
  { name: 'usd', symbol: '$', exchange_rate: 83 },
  { code: 'INR', symbol: '₹', rate_inr: 1 },
  { code: 'EUR', symbol: '€', exchange_rate: 0, rate_inr: 90 },
];

describe('the currency that amounts are shown in', () => {
  // The factor is the base's rate over the active one's: 1 / 83 from INR to USD, 83 / 1 back.
  it.each([
    ['', 'INR', { code: 'INR', symbol: '₹', factor: 1 }],
    ['usd', 'INR', { code: 'USD', symbol: '$', factor: 1 / 83 }],
    ['EUR', 'INR', { code: 'INR', factor: 1 }],
    ['INR', 'USD', { code: 'INR', factor: 83 }],
  ])('%s chosen, %s the base', (chosen, base, active) => {
    const found = resolveCurrencies(ROWS, chosen, base);
    expect(found.active).toMatchObject(active);
    expect(found.list.map(({ code }) => code)).toEqual(['USD', 'INR']);
  });

  it.each([
    ['', '$'],
    ['inr', '₹'],
    ['SEK', 'SEK '],
  ])('%s without a usable rate is written with its own sign', (base, symbol) => {
    const { active, list } = resolveCurrencies([{ code: base, exchange_rate: 'x' }], 'GBP', base);
    expect(active).toEqual({ code: base.toUpperCase() || 'USD', symbol, factor: 1 });
    expect(list).toEqual([]);
  });
});
