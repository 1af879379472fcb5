/*
 * Checks how the stock modules work together, from the portal's filter options to the request URLs
 * and the loaded pieces. One faceted `base`, parsed by `normFilters` itself, serves the chips,
 * URLs and presets, so their expected values depend on its ids and counts. The list tests drive
 * `createPieceList` through a fake fetcher, either resolved by hand or backed by a changing array.
 */
import { describe, expect, it, vi } from 'vitest';

import { eventually } from '@test/eventually';

import { mayUsePrices, normFilters, type FacetBase } from './facets';
import { categoryKey, suggestedFilter } from './filterPresets';
import {
  activeFilterCount,
  DEFAULT_STOCK_FILTERS,
  optionChips,
  priceChips,
  type StockFilters,
} from './filters';
import { createPieceList } from './pieceList';
import { countsUrl, stockUrl, type StockQuery } from './query';
import { rowsOf } from './rows';

// Only the bundler can load the icon font.
vi.mock('@/ui/Icon', () => ({ Icon: () => null }));

const option = (key: string, count: number, ids: number[] = []) => ({ key, name: key, ids, count });
/**
 * Rings and Bands share id 4, to show that ids are sent once. Chains has no pieces, and the groups
 * left out must become empty lists.
 */
const base = normFilters({
  success: true,
  faceted: true,
  categories: [option('Rings', 5, [3, 4]), option('Bands', 2, [4]), option('Chains', 0, [12])],
  metals: [option('YG', 7, [9])],
  prices: [option('0-5000', 0), option('none', 3)],
})!;
const ALL = { priceOk: true, showImg: true };

describe('what the portal offers to filter by', () => {
  it('is read from an older portal, too, which names metals by their codes and counts nothing', () => {
    const legacy = normFilters({
      success: true,
      gold_colors: [
        { id: 7, name: '18K YG/WG' },
        { id: 9, name: 'RG' },
      ],
    })!;
    // One colour entry can serve several metals, so id 7 appears twice. `RG` is filed under `PG`,
    // and platinum is dropped because no id belongs to it.
    expect(legacy.metals.map(({ name, ids }) => [name, ids])).toEqual([
      ['White gold', [7]],
      ['Yellow gold', [7]],
      ['Rose gold', [9]],
    ]);
    expect(legacy.categories).toEqual([]);
    // Counts are null here, which must not hide a chip as a count of 0 would.
    expect(optionChips({ base: legacy, live: null }, 'metals', [])).toHaveLength(3);
  });

  it('is null for a failed response, and a missing group is empty', () => {
    // Without `success: true`, the response is rejected even though it has groups.
    expect(normFilters({ faceted: true, categories: [] })).toBeNull();
    expect(base.collections).toEqual([]);
  });

  it.each<[Partial<FacetBase> | null, boolean, boolean]>([
    [null, true, true],
    [{ price_visible: null }, true, true],
    [{ price_visible: false }, true, false],
    [{ price_visible: false, price_filter: true }, false, true],
  ])('allows prices with %j when the page says %s: %s', (part, pageFlag, allowed) => {
    // `price_filter` wins over `price_visible`, and the page's flag decides only when both are
    // missing or null.
    expect(mayUsePrices(part && { ...base, ...part }, pageFlag)).toBe(allowed);
  });
});

describe('the filter sheet', () => {
  it('hides what leads to no piece, unless it is chosen', () => {
    // The draft's counts replace those of `base`: Bands had 2 pieces and now has 0. Chains is
    // missing here, which counts as 0.
    const live = { ...base, categories: [option('Rings', 1), option('Bands', 0)] };
    const keys = (selected: string[]) =>
      optionChips({ base, live }, 'categories', selected).map(([key, , count]) => [key, count]);
    expect(keys([])).toEqual([['Rings', 1]]);
    expect(keys(['Chains'])).toEqual([
      ['Rings', 1],
      ['Chains', 0],
    ]);
    // "Any price" is always offered. As the portal sends price counts, buckets it doesn't list
    // count as 0 and disappear too.
    expect(priceChips({ base, live: null }, '').map(([key]) => key)).toEqual(['', 'none']);
  });
});

describe('the stock URL', () => {
  // `filters` comes after `overrides`, so each case starts from the defaults, including photo '1'.
  // That's why most queries contain `has_image=1`.
  const url = (filters: Partial<StockFilters>, overrides: Partial<StockQuery> = {}) =>
    stockUrl({
      search: '',
      sort: '',
      base,
      allowed: ALL,
      ...overrides,
      filters: { ...DEFAULT_STOCK_FILTERS, ...filters },
    }).replaceAll('%2C', ',');

  it.each<[string, Partial<StockFilters>, Partial<StockQuery>]>([
    ['?q=a%26b&sort=newest&limit=15&has_image=1', {}, { search: 'a&b', sort: 'newest' }],
    ['?limit=15&category=3,4&has_image=1', { cats: ['Rings', 'Bands'] }, {}],
    ['?limit=15&category=-1&has_image=1', { cats: ['Gone'] }, {}],
    ['?limit=15&price_min=50000', { price: '50000-', photo: '' }, {}],
    ['?limit=15&price_on_request=1&has_image=0', { price: 'none', photo: '0' }, {}],
    // Without price permission, price filters and sorts are dropped.
    [
      '?limit=15',
      { price: '0-5000' },
      { sort: 'price_low', allowed: { priceOk: false, showImg: false } },
    ],
  ])('is stock%s', (query, filters, overrides) => {
    // An unknown key such as "Gone" must send -1, since an empty parameter would be dropped and
    // show the whole stock.
    expect(url(filters, overrides)).toBe(`stock${query}`);
  });

  it('requests plain counts when nothing is selected', () => {
    const any = { ...DEFAULT_STOCK_FILTERS, photo: '' } as const;
    expect(countsUrl('', any, base, ALL)).toBe('filters');
    // '1' is the default for photos, so choosing any piece counts as one active filter, unless the
    // customer may not filter on images.
    expect(activeFilterCount(any, ALL)).toBe(1);
    expect(activeFilterCount(any, { priceOk: true, showImg: false })).toBe(0);
  });
});

describe('a filter preset', () => {
  it('finds its category by name first, since other servers number them their own way', () => {
    // Id 12 belongs to Chains, yet the name wins, ignoring case and outer spaces. The id decides
    // only when no name matches.
    expect(categoryKey(base, { id: 12, name: ' rings ' })).toBe('Rings');
    expect(categoryKey(base, { id: '12', name: 'Ketten' })).toBe('Chains');
    expect(categoryKey(base, { id: 99 })).toBeNull();
  });

  it('sets the filter that a suggestion names, if there is one', () => {
    const suggestion = (group: string, key: string) => ({ group, key }) as never;
    expect(suggestedFilter(base, suggestion('metals', 'YG'))).toEqual({ metals: ['YG'] });
    expect(suggestedFilter(base, suggestion('metals', 'PT'))).toBeNull();
  });
});

describe('the pieces', () => {
  // The default total of 40 is far above what the tests send, so the list expects further pages.
  const page = (ids: number[], total = 40) => ({
    success: true,
    price_visible: true,
    total,
    products: ids.map((id) => ({ id })),
  });
  /** A portal whose responses the test resolves, in any order. */
  function setUp() {
    const requests: { url: string; respond: (value: object) => Promise<void> }[] = [];
    const list = createPieceList(
      (url) =>
        new Promise((resolve) => {
          const respond = async (value: object) => {
            resolve(value as never);
            // Lets the pending promise callbacks run, so that the store is up to date when
            // `respond` returns.
            await new Promise(setImmediate);
          };
          requests.push({ url, respond });
        }),
    );
    return { list, requests, ids: () => list.store.get().pieces.map(({ id }) => id) };
  }

  it('stay when the next page fails, which is not retried automatically', async () => {
    const { list, requests, ids } = setUp();
    list.open('stock?limit=15', null);
    await requests[0]!.respond(page([1, 2]));
    // Not awaited, because it can't finish before the test responds.
    void list.loadMore();
    await requests[1]!.respond({ success: false });
    expect(list.store.get()).toMatchObject({ loadMoreFailed: true, state: null });
    // `loadMore` does nothing after a failure; only `retryMore` sends the request again.
    void list.loadMore();
    expect(requests).toHaveLength(2);
    void list.retryMore();
    await requests[2]!.respond(page([2, 3]));
    // Piece 2 is already shown, so only 3 is added.
    expect(ids()).toEqual([1, 2, 3]);
    expect(requests[2]!.url).toBe('stock?limit=15&offset=2');
  });

  it.each([2, 3, 9])('go on where they were when %i new ones come in above', async (count) => {
    const numbers = (from: number, to: number) =>
      Array.from({ length: to - from }, (_, index) => from + index);
    const old = numbers(100, 112);
    let stock = old;
    const fetcher = vi.fn(async (url: string) => {
      // The portal counts pieces that it doesn't send, and repeats its last page instead.
      const offset = Math.min(Number(url.split('offset=')[1]), stock.length - 2);
      // The total stays at 40 although the stock is far smaller, so only a page without new pieces
      // can reveal the end.
      return page(stock.slice(offset, offset + 2), 40);
    });
    const list = createPieceList(fetcher);
    list.open('stock?limit=2', null);
    await eventually(() => expect(list.store.get().loading).toBe(false));
    await list.loadMore();
    // With 2 new pieces, offset 4 returns the known 102 and 103. `fetchNext` then moves on by 2
    // and finds 104 at offset 6.
    stock = [...numbers(0, count), ...old];
    for (let pages = 0; pages < 20; pages++) await list.loadMore();
    const ids = list.store.get().pieces.map(({ id }) => Number(id));
    // With 9 new ones, some land on the requested pages and are appended as well, so only the old
    // pieces are compared.
    expect(ids.filter((id) => id >= 100)).toEqual(old);
    expect(new Set(ids).size).toBe(ids.length);
    expect(fetcher.mock.calls.length).toBeLessThan(16);
  });

  it('are replaced by an error when the response is empty, until they have loaded', async () => {
    const { list, requests } = setUp();
    list.open('stock?limit=15', []);
    // An empty set of ids sends -1; leaving `ids` out would list the whole stock.
    expect(requests[0]!.url).toBe('stock?limit=15&ids=-1&offset=0');
    await requests[0]!.respond({});
    expect(list.store.get()).toMatchObject({ loading: false, state: { kind: 'error' } });
    void list.reload();
    // The error stays visible during the reload, because the state is recalculated only when
    // loading has ended.
    expect(list.store.get()).toMatchObject({ loading: true, state: { kind: 'error' } });
    await requests[1]!.respond(page([1]));
    expect(list.store.get().state).toBeNull();
  });

  it('leave a list of saved ones without a new request', async () => {
    const { list, requests, ids } = setUp();
    list.open('stock?limit=15', [1, 2]);
    await requests[0]!.respond(page([1, 2], 2));
    // Same URL and only removals, so `withoutRemoved` drops piece 1 and lowers the total from 2 to
    // 1.
    list.open('stock?limit=15', [2]);
    expect([ids(), list.store.get().total, requests.length]).toEqual([[2], 1, 1]);
    // An empty list needs no request either, since the total has reached 0.
    list.open('stock?limit=15', []);
    expect([ids(), list.store.get().total, requests.length]).toEqual([[], 0, 1]);
  });

  it.each([
    ['grid', 4, -1],
    ['grid', 5, 2],
    ['list', 3, -1],
    ['list', 4, 3],
  ] as const)('in a %s of %i have the specialists in row %i', (view, pieces, index) => {
    const many = Array.from({ length: pieces }, (_, id) => ({ id }) as never);
    // The card needs a piece after it: 4 pieces in a grid end before index 4, while a fifth puts
    // it after two full rows.
    expect(rowsOf(many, view, true).findIndex(({ kind }) => kind === 'specialist')).toBe(index);
  });
});
