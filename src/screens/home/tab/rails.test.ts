/*
 * Checks how the rails are read, priced and filled, on plain objects and without any request. A
 * piece is written as one letter, so a whole rail reads as a short string in which both membership
 * and order can be compared.
 */
import { expect, test } from 'vitest';

import { fillRails, inPortalCurrency, readStock, readSuggestions } from './rails';

/** One piece for each letter; a capital has a photo. */
const raw = (codes: string) =>
  [...codes].map((code) => ({
    id: code,
    design_code: code,
    thumbnail: code === code.toUpperCase() ? 'https://house.example/a.jpg' : '',
  }));
const pieces = (codes: string) => readStock({ products: raw(codes) });
const codesOf = (list: readonly { design_code: string }[]) =>
  list.map(({ design_code }) => design_code).join('');

// History loses B to the rail above, and D, which has a photo, moves before c. The latest rail
// takes featured pieces with photos, then the newest, then the other featured ones: A and E are
// already shown, which leaves G, H and f. The newest C is dropped because it counts as the same
// design as c in the history.
test('a design shows only in the highest rail that has it', () => {
  const rails = fillRails({
    recommended: pieces('AAB'),
    history: pieces('BcD'),
    newArrivals: pieces('ADE'),
    featured: pieces('fAGE'),
    newest: pieces('HHGC'),
  });
  expect(Object.values(rails).map(codesOf)).toEqual(['AB', 'Dc', 'E', 'GHf']);
});

// Of the sixteen letters, A is already recommended. The cut to twelve comes after that removal;
// cutting first would leave only eleven.
test('the latest rail has twelve pieces at most', () => {
  const { latest } = fillRails({ recommended: pieces('A'), newest: pieces('ABCDEFGHIJKLMNOP') });
  expect(codesOf(latest)).toBe('BCDEFGHIJKLM');
});

// A is featured and never passes through `inPortalCurrency`, so its symbol stays empty.
test("only the portal's pieces fall back to its currency", () => {
  const products = [...raw('B'), { id: 'C', item_currency_symbol: '€' }];
  const newest = inPortalCurrency(readStock({ products }), '฿');
  const { latest } = fillRails({ featured: pieces('A'), newest });
  expect(latest.map((piece) => piece.item_currency_symbol)).toEqual(['', '฿', '€']);

  const priced = products.map((piece) => ({ ...piece, price: 5 }));
  const unknown = inPortalCurrency(readStock({ products: priced }), '');
  expect(unknown?.map(({ price }) => price)).toEqual([null, 5]);

  const hidden = readStock({ products: priced, price_visible: '0' });
  expect(hidden.map(({ price }) => price)).toEqual([null, null]);
});

// The second entry is dropped because a `design_id` doesn't count as an id. An object where a list
// belongs gives an empty rail.
test('suggestions are read under their other field names, and need an id', () => {
  const based_on_history = [
    { stock_id: 7, design_no: 'D7', purity: '18K' },
    { design_id: 8, design: 'D8' },
    { item_id: 9, design: 'D9' },
  ];
  expect(readSuggestions({ based_on_history, new_arrivals: {} })).toMatchObject({
    history: [
      { id: 7, name: 'D7', design_code: 'D7', gold_karat: '18K' },
      { id: 9, name: 'D9' },
    ],
    newArrivals: [],
  });
});
