/*
 * Turns a stock query into one test per group of filters and applies these to the pieces in stock.
 * searchStock keeps the pieces that pass every test and sorts them; facets counts the pieces
 * behind each option with the same tests, leaving out the group being counted. Both take prices
 * from tradePrice for the same customer and firm, so the list and the counts agree. A group's name
 * ties the two together: it has to be the same in testsOf and in facets.
 */
import type { Customer } from './data/people';
import { COLOURS, idIn, LISTS, type Piece } from './data/pieces';
import { inStock, tradePrice } from './records';
import { matches } from './search';
import type { ShopState } from './state';

type Query = Record<string, string | undefined>;

/**
 * Serves both the query and the options of facets. The kinds overlap: a piece with diamonds and
 * coloured stones is under `diamond` and `gemstone`, one with diamonds alone under `diamond` and
 * `diamond_only`. Their counts therefore needn't add up to the total.
 */
const STONES = {
  diamond: { name: 'Diamond', test: (piece: Piece) => piece.diamonds.count > 0 },
  diamond_only: {
    name: 'Diamond only (no coloured stone)',
    test: ({ diamonds, gems }: Piece) => diamonds.count > 0 && !gems.count,
  },
  gemstone: { name: 'Coloured gemstone', test: (piece: Piece) => piece.gems.count > 0 },
};

/**
 * Each key is split at its hyphen into a low and a high end. The low end is included and the high
 * one isn't, so a price of 20000 counts only in '20000-50000'. An empty high end means no limit.
 */
const PRICES = ['0-5000', '5000-20000', '20000-50000', '50000-'];
const IMAGES = { '': 'Any', '1': 'With image', '0': 'Without image' };

type Test = (piece: Piece) => boolean;
/**
 * An undefined test means that the group doesn't filter.
 */
type Tests = Partial<Record<string, Test>>;

/**
 * `ids` is a comma-separated list such as '3,7', compared as text. A piece without an id in the
 * group matches no number, and an empty selection gives no test.
 */
const isOneOf = (ids: string | undefined, idOf: (piece: Piece) => number | undefined) =>
  ids ? (piece: Piece) => ids.split(',').includes(String(idOf(piece))) : undefined;

/**
 * A null price is in no range, not even one without limits; such pieces have the option 'none' in
 * facets.
 */
const inRange = (value: number | null, low?: string, high?: string) =>
  value !== null && value >= Number(low || 0) && value < (high ? Number(high) : Infinity);

/** The filters of a stock query as functions, one for each group of filters. */
function testsOf(query: Query, price: (piece: Piece) => number | null): Tests {
  const { price_min, price_max, has_image, dia_min, dia_max, q, ids } = query;
  // Several kinds widen the choice: a piece needs to match just one of them.
  const kinds = query.stone?.split(',').flatMap((key) => STONES[key as 'diamond']?.test ?? []);
  // For prices, `price_on_request` wins over a range. Carats include their upper end, unlike
  // prices: with `dia_max` at 0.5, a piece of exactly 0.5 passes.
  return {
    q: q ? (piece) => matches(piece, q) : undefined,
    ids: isOneOf(ids, ({ id }) => id),
    categories: isOneOf(query.category, ({ design }) => idIn('categories', design.category)),
    subcategories: isOneOf(query.subcategory, ({ design }) => idIn('subcategories', design.sub)),
    collections: isOneOf(query.collection, ({ design }) => idIn('collections', design.collection)),
    stones: kinds && ((piece) => kinds.some((test) => test(piece))),
    metals: isOneOf(query.gold_color, ({ colour }) => idIn('gold_colors', colour)),
    karats: isOneOf(query.karat, ({ karat }) => idIn('karats', karat)),
    prices:
      query.price_on_request === '1'
        ? (piece) => price(piece) === null
        : price_min || price_max
          ? (piece) => inRange(price(piece), price_min, price_max)
          : undefined,
    images: has_image ? ({ photos: count }) => count > 0 === (has_image === '1') : undefined,
    video: query.has_video === '1' ? (piece) => piece.video : undefined,
    carats:
      dia_min || dia_max
        ? ({ diamonds }) =>
            diamonds.carats >= Number(dia_min || 0) && diamonds.carats <= Number(dia_max || 1e9)
        : undefined,
  };
}

const passes = (piece: Piece, tests: Tests, but?: string) =>
  Object.entries(tests).every(([group, test]) => group === but || !test || test(piece));

/** The ids of the first pieces in the list: a ring, earrings, a pendant and a bracelet. */
const OPENING = [1033, 1005, 1010, 1003];

/**
 * Smaller keys come first, so descending orders are negated. `recommended` gives 1033 the key 0,
 * 1005 the key 1, and 4 to all that aren't in OPENING. In `newest` a year outweighs any difference
 * between ids below 100000. Pieces without a price come last in both price orders.
 */
const ORDERS: Record<string, (piece: Piece, price: number | null) => number> = {
  recommended: ({ id }) => (OPENING.includes(id) ? OPENING.indexOf(id) : OPENING.length),
  newest: ({ id, year }) => -year * 1e5 - id,
  price_low: (_, price) => price ?? Infinity,
  price_high: (_, price) => -(price ?? 0),
  dia_high: ({ diamonds }) => -diamonds.carats,
};

/**
 * Works out each key once rather than at every comparison, and leaves the given array as it was.
 * The sort is stable, so pieces with equal keys keep their order from one page request to the
 * next.
 */
export function sorted(pieces: Piece[], by: (piece: Piece) => number) {
  const keyed = pieces.map((piece) => ({ piece, key: by(piece) }));
  // Infinity minus Infinity is NaN, which means equal here.
  return keyed.sort((a, b) => a.key - b.key || 0).map(({ piece }) => piece);
}

export function searchStock(shop: ShopState, query: Query, customer: Customer) {
  const price = (piece: Piece) => tradePrice(piece, customer, query.ccode);
  const tests = testsOf(query, price);
  const found = inStock(shop).filter((piece) => passes(piece, tests));
  const order = ORDERS[query.sort ?? ''] ?? ORDERS.recommended!;
  return sorted(found, (piece) => order(piece, price(piece)));
}

/**
 * The filter options with their numbers of pieces. A group's own selection doesn't affect its
 * counts: with rings selected, the number of earrings stays.
 */
export function facets(shop: ShopState, query: Query, customer: Customer) {
  const price = (piece: Piece) => tradePrice(piece, customer, query.ccode);
  const tests = testsOf(query, price);
  const pieces = inStock(shop);
  const group = (
    name: string,
    options: { key: string; name: string; ids?: number[]; test: Test }[],
  ) => {
    // Leaves out the group's own test but applies all the others.
    const offered = pieces.filter((piece) => passes(piece, tests, name));
    // `test` is taken out here, so that only data goes into the answer.
    return options.map(({ test, ...option }) => ({
      ...option,
      count: offered.filter(test).length,
    }));
  };
  const listed = (name: string, list: keyof typeof LISTS, valueOf: (piece: Piece) => string) =>
    group(
      name,
      LISTS[list].map(({ id, name: label }) => ({
        key: String(id),
        name: COLOURS[label] ?? label,
        ids: [id],
        // Compares with the label in the list, not with the display name from COLOURS.
        test: (piece) => valueOf(piece) === label,
      })),
    );
  return {
    faceted: true,
    total: pieces.filter((piece) => passes(piece, tests)).length,
    price_visible: customer.prices !== false,
    price_filter: customer.prices !== false,
    web_photos_only: false,
    categories: listed('categories', 'categories', ({ design }) => design.category),
    subcategories: listed('subcategories', 'subcategories', ({ design }) => design.sub),
    collections: listed('collections', 'collections', ({ design }) => design.collection),
    metals: listed('metals', 'gold_colors', ({ colour }) => colour),
    karats: listed('karats', 'karats', ({ karat }) => karat),
    stones: group(
      'stones',
      Object.entries(STONES).map(([key, kind]) => ({ key, ...kind })),
    ),
    prices: group('prices', [
      ...PRICES.map((key) => {
        const [low, high] = key.split('-');
        return { key, name: key, test: (piece: Piece) => inRange(price(piece), low, high) };
      }),
      { key: 'none', name: 'Price on request', test: (piece) => price(piece) === null },
    ]),
    images: group(
      'images',
      Object.entries(IMAGES).map(([key, name]) => ({
        key,
        name,
        // The empty key, 'Any', accepts every piece and so counts all that the other groups let
        // through.
        test: ({ photos: count }) => !key || count > 0 === (key === '1'),
      })),
    ),
  };
}
