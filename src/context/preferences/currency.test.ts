/*
 * Checks how the display currency is chosen and converted. The first tests call
 * `resolveCurrencies` directly with rows in differing shapes; the last one runs the whole path
 * from a configuration change, through the published value, to the code stored on the device.
 */
import { describe, expect, it } from 'vitest';

import { keyValue } from '@/platform/store';
import { eventually } from '@test/eventually';

import { currencyValue, resolveCurrencies, startCurrency } from './currency';
import { configuration } from '../config/configuration';
import { readStoreConfig } from '../config/readConfig';

/**
 * The empty INR rate falls through to `rate_inr`, but the zero of EUR counts as filled, so that
 * row is dropped despite its 90.
 */
const ROWS = [
  { name: 'usd', symbol: '$', exchange_rate: 83 },
  { name: 'Indian Rupee', code: 'INR', exchange_rate: '', rate_inr: '1' },
  { code: 'EUR', symbol: '€', exchange_rate: 0, rate_inr: 90 },
];

describe('the display currency', () => {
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
  ])('%s without a usable rate uses its own symbol', (base, symbol) => {
    // The rate `x` isn't a number, so no row survives and the result is made from the base alone.
    const { active, list } = resolveCurrencies([{ code: base, exchange_rate: 'x' }], 'GBP', base);
    expect(active).toEqual({ code: base.toUpperCase() || 'USD', symbol, factor: 1 });
    expect(list).toEqual([]);
  });

  it("is selected from the store's currencies, and notifies subscribers", async () => {
    const stop = startCurrency();
    const store = { store: { base_currency: 'INR' }, currencies: ROWS };
    configuration.patch({ store: readStoreConfig(store) });
    await eventually(() => expect(currencyValue.get().money(123456)).toBe('₹1,23,456'));

    const before = currencyValue.get();
    before.setCurrency('EUR');
    // EUR was dropped from the list, so choosing it changes nothing.
    expect(currencyValue.get()).toBe(before);
    before.setCurrency('usd');
    // A new function identity, or memoised components would show stale amounts.
    expect(currencyValue.get().money).not.toBe(before.money);
    // 123456 / 83 is about 1487.4.
    expect(currencyValue.get().money(123456)).toBe('$1,487');
    expect(await keyValue.getItem('qv_currency')).toBe('USD');
    stop();
  });
});
