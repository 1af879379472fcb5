import { CURRENCIES } from './data/config';
import { GEMS } from './data/look';
import type { Customer } from './data/people';
import { allPieces, COLOURS, idIn, LISTS, shapeOf, siblingsOf, type Piece } from './data/pieces';
import { holdOn } from './holds';
import type { ShopState } from './state';

type Query = Record<string, string | undefined>;

/** An amount of the price list in another currency. */
export function exchange(dollars: number, code: string) {
  const rate = (name: string) => CURRENCIES.find((one) => one.name === name)?.exchange_rate ?? 1;
  return (dollars * rate('USD')) / rate(code);
}

/** What a customer pays for a piece, in the customer's own currency. */
export function tradePrice({ price }: Piece, customer: Customer | undefined) {
  if (price === null || !customer || customer.prices === false) return null;
  const { priceLevel = 1, currency = 'USD' } = customer.trade ?? {};
  return Math.round(exchange(price * priceLevel, currency));
}
export const symbolOf = (code: string) =>
  CURRENCIES.find(({ name }) => name === code)?.symbol ?? code;

/** The address of one of a piece's photos; the first is its main one. */
export const photo = ({ id }: Piece, index: number, width: number) =>
  `/media/pieces/${id}-${index + 1}.jpg?w=${width}`;
export const photos = (piece: Piece, width: number) =>
  Array.from({ length: piece.photos }, (_, index) => photo(piece, index, width));
export const film = ({ id }: Piece) => `/media/films/${id}.webm`;

/** A piece as every server of the house sends it; prices are added by those who may show them. */
export function pieceRecord(piece: Piece, width = 480) {
  const { design, diamonds, gems } = piece;
  const films = piece.film ? [film(piece)] : [];
  return {
    id: piece.id,
    stock_id: piece.id,
    design_code: design.code,
    item_code: design.code,
    name: piece.number,
    category_id: idIn('categories', design.category),
    category_name: design.category,
    sub_category_name: design.sub,
    collection_name: design.collection,
    tags: design.tags,
    gold_karat: piece.karat,
    gold_color: piece.colour,
    grossWt: piece.gross.toFixed(2),
    netwt: piece.net.toFixed(2),
    diamondwt: diamonds.carats,
    diamondpcs: diamonds.count,
    stonewt: gems.carats,
    product_size: piece.size,
    year: piece.year,
    images: photos(piece, width),
    thumbnail: piece.photos ? photo(piece, 0, width) : '',
    videos: films,
    videos_360: piece.photos === 12 ? films : [],
  };
}

/** The piece as the business portal sends it to one customer. */
export function stockRecord(shop: ShopState, piece: Piece, customer: Customer) {
  const siblings = siblingsOf(piece);
  const currency = customer.trade?.currency ?? 'USD';
  const price = tradePrice(piece, customer);
  const held = holdOn(shop, piece.id);
  return {
    ...pieceRecord(piece),
    price,
    price_visible: customer.prices !== false,
    item_currency_symbol: symbolOf(currency),
    item_currency_code: currency,
    on_hold: piece.reserved || (!!held && held.customer !== customer.id),
    design_pieces: siblings.length,
    design_index: siblings.indexOf(piece) + 1,
  };
}

/** The piece with its list price, as the shop window shows it. */
export const shopRecord = (piece: Piece) => ({ ...pieceRecord(piece), price: piece.price });

const words = new Map<Piece, string>();
/** All that a piece can be found by, in small letters. */
function wordsOf(piece: Piece) {
  if (!words.has(piece)) {
    const { design, stones } = piece;
    const parts = [
      ...[design.code, design.category, design.sub, design.collection, design.title],
      ...[...design.tags, piece.number, piece.karat, COLOURS[piece.colour], ...piece.reports],
      ...stones.flatMap((line) => [GEMS[line.stone.gem].name, shapeOf(line), line.colour]),
      'jewellery jewelry',
    ];
    words.set(
      piece,
      ` ${parts.join(' ').toLowerCase().replaceAll('-', ' ')} ${design.code.toLowerCase()}`,
    );
  }
  return words.get(piece)!;
}
/** Every word must begin one of the piece's own; "ring" finds rings, not earrings. */
export function finds(piece: Piece, search: string) {
  const text = wordsOf(piece);
  const begins = (word: string) => text.includes(` ${word}`);
  return search
    .toLowerCase()
    .trim()
    .split(/\s+/)
    .every((word) => begins(word) || (word.length > 3 && begins(word.replace(/s$/, ''))));
}

const STONES = {
  diamond: { name: 'Diamond', test: (piece: Piece) => piece.diamonds.count > 0 },
  diamond_only: {
    name: 'Diamond only (no coloured stone)',
    test: ({ diamonds, gems }: Piece) => diamonds.count > 0 && !gems.count,
  },
  gemstone: { name: 'Coloured gemstone', test: (piece: Piece) => piece.gems.count > 0 },
};

const PRICES = ['0-5000', '5000-20000', '20000-50000', '50000-'];
const IMAGES = { '': 'Any', '1': 'With image', '0': 'Without image' };

type Test = (piece: Piece) => boolean;
type Tests = Partial<Record<string, Test>>;

const isOneOf = (ids: string | undefined, idOf: (piece: Piece) => number | undefined) =>
  ids ? (piece: Piece) => ids.split(',').includes(String(idOf(piece))) : undefined;

const inRange = (value: number | null, low?: string, high?: string) =>
  value !== null && value >= Number(low || 0) && value < (high ? Number(high) : Infinity);

/** What a query of the stock asks for, one test for each group of filters. */
function testsOf(query: Query, price: (piece: Piece) => number | null): Tests {
  const { price_min, price_max, has_image, dia_min, dia_max, q, ids } = query;
  const kinds = query.stone?.split(',').flatMap((key) => STONES[key as 'diamond']?.test ?? []);
  return {
    q: q ? (piece) => finds(piece, q) : undefined,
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
    video: query.has_video === '1' ? (piece) => piece.film : undefined,
    carats:
      dia_min || dia_max
        ? ({ diamonds }) =>
            diamonds.carats >= Number(dia_min || 0) && diamonds.carats <= Number(dia_max || 1e9)
        : undefined,
  };
}

const passes = (piece: Piece, tests: Tests, but?: string) =>
  Object.entries(tests).every(([group, test]) => group === but || !test || test(piece));

const ORDERS: Record<string, (piece: Piece, price: number | null) => number> = {
  newest: ({ id, year }) => -year * 1e5 - id,
  price_low: (_, price) => price ?? Infinity,
  price_high: (_, price) => -(price ?? 0),
  dia_high: ({ diamonds }) => -diamonds.carats,
};

/** Without those that were sold meanwhile. */
export const inStock = (shop: ShopState) => allPieces().filter(({ id }) => !shop.sold.has(id));

export function sorted(pieces: Piece[], by: (piece: Piece) => number) {
  const keyed = pieces.map((piece) => ({ piece, key: by(piece) }));
  // Infinity less Infinity is no number, and counts as equal here.
  return keyed.sort((a, b) => a.key - b.key || 0).map(({ piece }) => piece);
}

export function searchStock(shop: ShopState, query: Query, customer: Customer) {
  const price = (piece: Piece) => tradePrice(piece, customer);
  const tests = testsOf(query, price);
  const found = inStock(shop).filter((piece) => passes(piece, tests));
  const order = ORDERS[query.sort ?? ''];
  return order ? sorted(found, (piece) => order(piece, price(piece))) : found;
}

/**
 * The filters with the number of pieces that each would show. A group's own choice doesn't narrow
 * its own counts: whoever picked rings still sees how many earrings there are.
 */
export function facets(shop: ShopState, query: Query, customer: Customer) {
  const price = (piece: Piece) => tradePrice(piece, customer);
  const tests = testsOf(query, price);
  const pieces = inStock(shop);
  const group = (
    name: string,
    options: { key: string; name: string; ids?: number[]; test: Test }[],
  ) => {
    const offered = pieces.filter((piece) => passes(piece, tests, name));
    return options.map(({ test, ...option }) => ({
      ...option,
      count: offered.filter(test).length,
    }));
  };
  const listed = (name: string, list: keyof typeof LISTS, valueOf: (piece: Piece) => string) =>
    group(
      name,
      LISTS[list].map(({ id, name: label }) => ({
        ...{ key: String(id), name: COLOURS[label] ?? label, ids: [id] },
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
        ...{ key, name },
        test: ({ photos: count }) => !key || count > 0 === (key === '1'),
      })),
    ),
  };
}

interface Suggestion {
  key: string;
  name: string;
  count: number;
  group?: string;
}

/** What the words typed so far could mean, section by section. */
export function suggestions(shop: ShopState, typed: string) {
  const term = typed.trim().toLowerCase();
  const pieces = inStock(shop);
  const found = pieces.filter((piece) => finds(piece, term));
  const named = (list: keyof typeof LISTS, group: string, valueOf: (piece: Piece) => string) =>
    LISTS[list].flatMap(({ id, name }): Suggestion[] => {
      const label = COLOURS[name] ?? name;
      if (!label.toLowerCase().includes(term)) return [];
      const count = pieces.filter((piece) => valueOf(piece) === name).length;
      return [{ key: String(id), name: label, count, group }];
    });
  const terms = (valuesOf: (piece: Piece) => string[]) => {
    const counts = new Map<string, number>();
    for (const piece of pieces) {
      for (const value of new Set(valuesOf(piece))) {
        if (value.toLowerCase().includes(term)) counts.set(value, (counts.get(value) ?? 0) + 1);
      }
    }
    return [...counts].map(([name, count]) => ({ name, term: name, count })).slice(0, 6);
  };
  const designs = [...new Map(found.map((piece) => [piece.design.code, piece])).values()];
  const certified = pieces.flatMap((piece) =>
    piece.reports
      .filter((report) => report.toLowerCase().includes(term))
      .map((report) => ({ piece, report })),
  );
  return {
    total: designs.length,
    designs: designs.slice(0, 5).map((piece) => ({
      ...pieceRecord(piece, 160),
      pieces: siblingsOf(piece).length,
    })),
    categories: named('categories', 'categories', ({ design }) => design.category),
    subcategories: named('subcategories', 'subcategories', ({ design }) => design.sub).slice(0, 5),
    collections: named('collections', 'collections', ({ design }) => design.collection),
    metals: [
      ...named('gold_colors', 'metals', ({ colour }) => colour),
      ...named('karats', 'karats', ({ karat }) => karat),
    ],
    gemstones: terms(({ stones }) => stones.map(({ stone }) => GEMS[stone.gem].name)),
    shapes: terms(({ stones }) => stones.map(shapeOf)),
    quality: terms(({ stones }) =>
      stones.flatMap(({ colour, clarity }) => [colour, clarity].filter(Boolean)),
    ),
    certificates: certified.slice(0, 4).map(({ piece, report }) => ({
      ...{ id: piece.id, name: `${piece.lab} ${report}`, design_code: piece.design.code },
      certificate_no: report,
    })),
    terms: terms(({ design }) => design.tags),
  };
}
