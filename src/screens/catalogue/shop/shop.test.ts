/*
 * Pins down the pure functions behind the shop: building the query, choosing the price basis,
 * reading pages, ending the paging and narrowing loaded pieces. Most cases feed raw, server-shaped
 * objects through the readers first, so parsing and the later logic are checked together. No
 * component is rendered and no request is sent.
 */
import { expect, it } from 'vitest';

import { typedRoundSum } from '@/lib/text';
import { qs } from '@/net/path';

import {
  defaultBasis,
  INITIAL_SORT,
  NO_FACETS,
  NO_FILTERS,
  readFacets,
  readShopPage,
  shopQuery,
  shownPieces,
  totalOf,
  unsupportedFilters,
  yearOptions,
} from './shop';

// Row one: the gold colour isn't sent, and the basis '3' is dropped without a price bound. Row
// two: 1000 / 83.5 rounds to 11.976, while '0' passes through unconverted. Row three: "peso:desc"
// is split into sort and order.
it.each([
  [{ gold_color: '5' }, INITIAL_SORT, 1, '?sort=newest&limit=24&offset=24'],
  [
    { price_min: '0', price_max: '1000' },
    INITIAL_SORT,
    83.5,
    '?price_min=0&price_max=11.976&sort=newest&formula_id=3&limit=24&offset=24',
  ],
  [
    { category: '12', price_min: '1000', price_max: '5000' },
    'peso:desc',
    1,
    '?categoria=12&price_min=1000&price_max=5000&sort=peso&order=desc&formula_id=3&limit=24&offset=24',
  ],
])('%j sorted by %s, at the rate %d, asks for %s', (filters, sort, factor, query) => {
  expect(qs(shopQuery({ ...NO_FILTERS, ...filters }, sort, '3', 24, factor))).toBe(query);
});

// The same mark can group or divide: "10.000" is ten thousand, but the comma in "99,90" starts the
// decimals.
it.each([
  ['10,000', '10000'],
  ['10.000', '10000'],
  ['1,25,000', '125000'],
  ['2,10,00,000', '21000000'],
  ['1.250.000,5 €', '1250000.5'],
  ['99,90', '99.90'],
])('reads the price bound %s as %s', (typed, bound) => expect(typedRoundSum(typed)).toBe(bound));

// Ids are the positions counted from 1. "RIS1" is passed over in any letter case, yet still chosen
// if there is nothing else.
it.each([
  [['ris1', 'B2'], '2'],
  [['RIS1', 'RIS1'], '1'],
  [[], ''],
])('of the formulas %j the basis is %j', (codes, basis) => {
  expect(defaultBasis(codes.map((codice, index) => ({ id: index + 1, codice })))).toBe(basis);
});

// In the last case 24 pieces are loaded after a page requested at offset 24, so nothing was added
// and the total falls to 24.
it.each([
  ['a page with a new total', { offset: 24, total: 90 }, 48, 90],
  ['a page without a total', { offset: 24, total: 0 }, 48, 100],
  ['a page that adds nothing', { offset: 24, total: 100 }, 24, 24],
])('knows the total after %s', (_, latest, loaded, total) => {
  expect(totalOf({ offset: 0, total: 100 }, latest, loaded)).toBe(total);
});

it('narrows the loaded pieces by gold colour and year', () => {
  const facets = readFacets({ gold_colors: [{ id: 5, name: 'yg' }] });
  const data = [
    { id: 1, gold_color: 'YG', stock_year: 2023 },
    { id: '1' },
    { id: 2, gold_color: 'WG', year: 2025 },
    { id: 3 },
  ];
  // The piece with id '1' is dropped as a duplicate of 1, which leaves three items.
  const { items } = readShopPage({ data, query: { offset: 0 } });
  const ids = (filters: object, pieces = items) =>
    shownPieces(pieces, { ...NO_FILTERS, ...filters }, facets).map(({ id }) => id);
  expect(ids({ gold_color: '5' })).toEqual([1]);
  // An id that no facet has doesn't narrow the list.
  expect(ids({ gold_color: '9' })).toEqual([1, 2, 3]);
  expect(ids({ year: '2025' })).toEqual([2]);
  // Only the piece without a year is left here, so the year filter is skipped instead of hiding
  // everything.
  expect(ids({ year: '2025' }, items.slice(2))).toEqual([3]);
  expect(yearOptions(NO_FACETS, items).map(({ id }) => id)).toEqual(['2025', '2023']);
});

it('reports the set filters that the server ignored', () => {
  const filters_ignored = ['anno', { param: 'prezzo_min', reason: 'No prices yet.' }];
  const { ignored } = readShopPage({ filters_ignored, query: { offset: 0 } }).meta;
  const result = unsupportedFilters({ ...NO_FILTERS, price_max: '5' }, ignored);
  expect(result).toMatchObject({ priceUnsupported: true, yearUnsupported: false });
  expect(result.ignoredReason('prezzo_min')).toBe('No prices yet.');
  expect(unsupportedFilters({ ...NO_FILTERS, year: '2023' }, ignored).yearUnsupported).toBe(true);
});
