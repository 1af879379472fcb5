/*
 * Follows prices and pieces through the counter's rules: rounding, discounts and totals, then the
 * reading of register and storefront responses into items. The last test covers the price
 * formulas.
 */
import { expect, test } from 'vitest';

import { readFormulaPrice, readFormulas } from '@/net/storefront/formulas';

import {
  readExhibitionItem,
  readRegisterPiece,
  registerItem,
  scannedFields,
  selectionRecord,
} from './items';
import { net, r100, totalsOf } from './pricing';

// In floating point, 1.1 * 3000 is slightly more than 3300 and would round up to 3400 without the
// earlier rounding to six decimals. "1,250" isn't a number to `Number`, so it becomes 0.
test.each([
  [0.01, 100],
  [100, 100],
  [100.01, 200],
  [1.1 * 3000, 3300],
  ['1250', 1300],
  [-50, -50],
  ['1,250', 0],
  ['', 0],
  [undefined, 0],
])('%j is rounded to %d', (price, rounded) => expect(r100(price)).toBe(rounded));

test('totals follow copies and discounts, with 3 % tax', () => {
  // 999.99 less 33 % is 669.9933, rounded to cents. Without a discount the amount comes back
  // unrounded.
  expect([net(999.99, 33), net(1234.567, 0)]).toEqual([669.99, 1234.567]);
  const pieces = [
    { id: 1, price: 1300 },
    { id: 2, price: 1000 },
  ];
  expect(totalsOf(pieces, { 1: { copies: 2 }, 2: { discount: 10 }, 3: { copies: 9 } })).toEqual({
    subTotal: 3600,
    discountTotal: 100,
    netTotal: 3500,
    tax: 105,
    grandTotal: 3605,
  });
});

const row = { id: 9, riga: { oggetto_id: '41', thumbnail: 't.jpg' }, prezzo_vendita: '1234.5' };

// An array under `data` isn't a record, so the search moves on to `oggetto`.
test.each([row, { data: row }, { data: [], oggetto: row }])(
  'a scan finds its piece in %j',
  (body) => {
    const item = registerItem(readRegisterPiece(scannedFields(body)));
    // `riga.oggetto_id` takes precedence over the row's id 9, and its text "41" becomes a number.
    expect(item).toMatchObject({ id: 41, name: 'Jewellery', price: 1300, thumbnail: 't.jpg' });
    expect(item?.riga).toBe(row.riga);
  },
);

test('a register piece without an identity is no item', () => {
  expect(registerItem(readRegisterPiece({ matricola: '1A2B' }))).toBeNull();
});

test('a storefront price is listed as sent, and rounded when selected', () => {
  const item = readExhibitionItem({ id: 5, title: 'Ring', design: 'D1', pricecode: 12345 })!;
  expect(item.price).toBe(12345);
  // Selecting also fills the empty `item_code` from the design.
  expect(selectionRecord(item)).toMatchObject({ name: 'Ring', item_code: 'D1', price: 12400 });
});

test('formulas come under either name, and a missing price is not 0', () => {
  // The entry without an id is dropped.
  expect(readFormulas({ formule: [{ id: 1 }, {}] })).toHaveLength(1);
  const prices = [null, '', 0, '12.5'].map((prezzo) => readFormulaPrice({ prezzo }).prezzo);
  expect(prices).toEqual([null, null, 0, 12.5]);
});
