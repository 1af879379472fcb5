/*
 * Checks how the compare list is restored and toggled, and how columns get their prices and
 * weights. The list tests need a freshly loaded module each time, while the column tests call
 * plain functions.
 */
import { expect, it, vi } from 'vitest';

import { bestPriced, readColumn } from './columns';

/** Loads the module as after an app start, with this stored list. */
async function startWith(stored: string) {
  // compareList keeps its ids and its single read in module variables, so it has to be evaluated
  // anew. The store is imported after the reset, to share one instance with the list, and filled
  // before the list can read it.
  vi.resetModules();
  const { keyValue } = await import('@/platform/store');
  await keyValue.setItem('qv_compare', stored);
  return { ...(await import('./compareList')), stored: () => keyValue.getItem('qv_compare') };
}

// One is broken JSON, the others are valid JSON but not arrays.
it.each(['["12"', '{"0":"12"}', '"12"', 'null'])('reads the stored %s as empty', async (stored) => {
  expect(await (await startWith(stored)).getCompare()).toEqual([]);
});

it('holds four pieces, also when toggled during the first read', async () => {
  const list = await startWith('["1","2","12"]');
  const listener = vi.fn();
  list.onCompareChange(listener);
  // None waits for the one before. They run in call order once the list is read: 4 fills it, 5 is
  // refused, 12 leaves.
  expect(await Promise.all([4, 5, 12].map(list.toggleCompare))).toEqual([
    { ok: true, active: true, count: 4 },
    { ok: false, full: true, count: 4 },
    { ok: true, active: false, count: 3 },
  ]);
  // The refused toggle notifies nobody.
  expect(listener).toHaveBeenCalledTimes(2);
  expect(await list.stored()).toBe('["1","2","4"]');
});

it.each([
  ['the earlier of a tie', [{ price: 500 }, { price: 300 }, { price: 900, pricecode: '300' }], 1],
  ['that of a reduced piece', [{ price: 900 }, { price: 1200, sale_price: 800 }], 1],
  [
    'in the base currency, unlike a reduced price with a currency of its own',
    [{ pricecode: 900, sale_price: 50, item_currency_symbol: '€' }, { pricecode: 800 }],
    1,
  ],
  ['never a piece that costs 0', [{ price: 8, pricecode: 0 }, { price: 900 }], 1],
  ['never a hidden one', [{ price: 5, price_visible: 0 }, { price: 8 }], 1],
  ['none in two currencies', [{ price: 8, item_currency_symbol: '€' }, { price: 9 }], undefined],
  ['none without prices', [{ price: '' }, {}], undefined],
])('the best price is %s', (_, pieces, best) => {
  // Each piece's index serves as its id, so the expected number is a position in the array.
  expect(bestPriced(pieces.map((product, id) => readColumn({ product }, id)))?.id).toBe(best);
});

// 0.345 lies midway between two results and has to go up.
it('rounds weights like the cards', () => {
  const { specs } = readColumn({ product: { diamondwt: '0.345' } }, 1);
  expect(specs).toContainEqual(['Diamond', '0.35ct']);
});
