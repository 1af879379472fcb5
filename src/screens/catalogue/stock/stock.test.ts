import { describe, expect, it, vi } from 'vitest';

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
import { countsAddress, stockAddress, type StockWish } from './query';
import { rowsOf } from './rows';

// Its font is a file that only the bundler can read.
vi.mock('@/ui/Icon', () => ({ Icon: () => null }));

const option = (key: string, count: number, ids: number[] = []) => ({ key, name: key, ids, count });
const base = normFilters({
  success: true,
  faceted: true,
  categories: [option('Rings', 5, [3, 4]), option('Bands', 2, [4]), option('Chains', 0, [12])],
  metals: [option('YG', 7, [9])],
  prices: [option('0-5000', 0), option('none', 3)],
})!;
const ALL = { prices: true, images: true };

describe('what the portal offers to filter by', () => {
  it('is read from an older portal, too, which names metals by their codes and counts nothing', () => {
    const older = normFilters({
      success: true,
      gold_colors: [
        { id: 7, name: '18K YG/WG' },
        { id: 9, name: 'RG' },
      ],
    })!;
    expect(older.metals.map(({ name, ids }) => [name, ids])).toEqual([
      ['White gold', [7]],
      ['Yellow gold', [7]],
      ['Rose gold', [9]],
    ]);
    expect(older.categories).toEqual([]);
    expect(optionChips({ base: older, live: null }, 'metals', [])).toHaveLength(3);
  });

  it('is nothing in a failed answer, and a missing group is empty', () => {
    expect(normFilters({ faceted: true, categories: [] })).toBeNull();
    expect(base.collections).toEqual([]);
  });

  it.each<[Partial<FacetBase> | null, boolean, boolean]>([
    [null, true, true],
    [{ price_visible: null }, true, true],
    [{ price_visible: false }, true, false],
    [{ price_visible: false, price_filter: true }, false, true],
  ])('allows prices with %j when the page says %s: %s', (part, onPage, allowed) => {
    expect(mayUsePrices(part && { ...base, ...part }, onPage)).toBe(allowed);
  });
});

describe('the filter sheet', () => {
  it('hides what leads to no piece, unless it is chosen', () => {
    const live = { ...base, categories: [option('Rings', 1), option('Bands', 0)] };
    const keys = (chosen: string[]) =>
      optionChips({ base, live }, 'categories', chosen).map(([key, , count]) => [key, count]);
    expect(keys([])).toEqual([['Rings', 1]]);
    expect(keys(['Chains'])).toEqual([
      ['Rings', 1],
      ['Chains', 0],
    ]);
    expect(priceChips({ base, live: null }, '').map(([key]) => key)).toEqual(['', 'none']);
  });
});

describe('the address of the stock', () => {
  const address = (filters: Partial<StockFilters>, wish: Partial<StockWish> = {}) =>
    stockAddress({
      search: '',
      sort: '',
      base,
      allowed: ALL,
      ...wish,
      filters: { ...DEFAULT_STOCK_FILTERS, ...filters },
    }).replaceAll('%2C', ',');

  it.each<[string, Partial<StockFilters>, Partial<StockWish>]>([
    ['?q=a%26b&sort=newest&limit=15&has_image=1', {}, { search: 'a&b', sort: 'newest' }],
    ['?limit=15&category=3,4&has_image=1', { cats: ['Rings', 'Bands'] }, {}],
    ['?limit=15&category=-1&has_image=1', { cats: ['Gone'] }, {}],
    ['?limit=15&price_min=50000', { price: '50000-', photo: '' }, {}],
    ['?limit=15&price_on_request=1&has_image=0', { price: 'none', photo: '0' }, {}],
    // Nobody who sees no prices filters or sorts by them.
    [
      '?limit=15',
      { price: '0-5000' },
      { sort: 'price_low', allowed: { prices: false, images: false } },
    ],
  ])('is stock%s', (query, filters, wish) => {
    expect(address(filters, wish)).toBe(`stock${query}`);
  });

  it('asks for plain counts where nothing is chosen', () => {
    const any = { ...DEFAULT_STOCK_FILTERS, photo: '' } as const;
    expect(countsAddress('', any, base, ALL)).toBe('filters');
    expect(activeFilterCount(any, ALL)).toBe(1);
    expect(activeFilterCount(any, { prices: true, images: false })).toBe(0);
  });
});

describe('a wish from elsewhere', () => {
  it('finds its category by name first, since other servers number them their own way', () => {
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
  const page = (ids: number[], total = 40) => ({
    success: true,
    price_visible: true,
    total,
    products: ids.map((id) => ({ id })),
  });
  /** A portal that answers when it is told to, in any order. */
  function setUp() {
    const asked: { address: string; answer: (value: object) => Promise<void> }[] = [];
    const list = createPieceList(
      (address) =>
        new Promise((resolve) => {
          const answer = async (value: object) => {
            resolve(value as never);
            await new Promise(setImmediate);
          };
          asked.push({ address, answer });
        }),
    );
    return { list, asked, ids: () => list.read().pieces.map(({ id }) => id) };
  }

  it('are those of the newest question, however late an older answer comes', async () => {
    const { list, asked, ids } = setUp();
    void list.open('stock?q=old', null);
    void list.open('stock?q=new', null);
    await asked[1]!.answer(page([2]));
    await asked[0]!.answer(page([1]));
    expect(ids()).toEqual([2]);
    expect(asked[1]!.address).toBe('stock?q=new&offset=0');
  });

  it('stay when the next page fails, which waits to be tried again', async () => {
    const { list, asked, ids } = setUp();
    void list.open('stock?limit=15', null);
    await asked[0]!.answer(page([1, 2]));
    void list.more();
    await asked[1]!.answer({ success: false });
    expect(list.read()).toMatchObject({ stuck: true, state: null });
    void list.more();
    expect(asked).toHaveLength(2);
    void list.retryMore();
    await asked[2]!.answer(page([2, 3]));
    expect(ids()).toEqual([1, 2, 3]);
    expect(asked[2]!.address).toBe('stock?limit=15&offset=2');
  });

  it('give way to what went wrong, also when an answer holds nothing at all', async () => {
    const { list, asked } = setUp();
    void list.open('stock?limit=15', []);
    expect(asked[0]!.address).toBe('stock?limit=15&ids=-1&offset=0');
    await asked[0]!.answer({});
    expect(list.read().state).toMatchObject({ kind: 'error' });
  });

  it('leave a list of saved ones without a new question', async () => {
    const { list, asked, ids } = setUp();
    void list.open('stock?limit=15', [1, 2]);
    await asked[0]!.answer(page([1, 2], 2));
    void list.open('stock?limit=15', [2]);
    expect([ids(), list.read().total, asked.length]).toEqual([[2], 1, 1]);
  });

  it.each([
    ['grid', 4, -1],
    ['grid', 5, 2],
    ['list', 3, -1],
    ['list', 4, 3],
  ] as const)('in a %s of %i have the specialists in row %i', (view, pieces, at) => {
    const many = Array.from({ length: pieces }, (_, id) => ({ id }) as never);
    expect(rowsOf(many, view, true).findIndex(({ kind }) => kind === 'specialist')).toBe(at);
  });
});
