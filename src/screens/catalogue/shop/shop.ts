/** The storefront catalogue's filters, query and responses. */
import { readShopPiece, type PieceRecord } from '@/net/piece';
import {
  asFlag,
  asList,
  asNumber,
  asRecord,
  asText,
  firstFilled,
  firstText,
  type Fields,
} from '@/net/reading';
import type { PriceFormula } from '@/net/storefront/formulas';
import { roundTo } from '@/theme/money';
import { Failure } from '@/ui/data/unwrap';

import { distinctPieces } from '../grid/distinct';

const PAGE_SIZE = 24;

/** The server's own order, until the user picks one of `SHOP_SORTS`. */
export const INITIAL_SORT = 'newest';
export const SHOP_SORTS = [
  { key: 'data:desc', label: 'Newest First' },
  { key: 'data:asc', label: 'Oldest First' },
  { key: 'peso:desc', label: 'Heaviest First' },
  { key: 'peso:asc', label: 'Lightest First' },
  { key: 'carati:desc', label: 'Most Carats' },
] as const;

export const NO_FILTERS = {
  category: '',
  subcategory: '',
  karat: '',
  gold_color: '',
  year: '',
  price_min: '',
  price_max: '',
};
export type ShopFilters = typeof NO_FILTERS;

export interface FacetOption {
  id: string;
  name: string;
}

function readOption(value: unknown): FacetOption | null {
  const { id, name } = asRecord(value);
  return asText(id) ? { id: asText(id), name: asText(name) } : null;
}

export const readFacets = (response: Fields) => ({
  categories: asList(response.categories, readOption),
  subcategories: asList(response.subcategories, readOption),
  karats: asList(response.karats, readOption),
  gold_colors: asList(response.gold_colors, readOption),
  years: asList(response.years, readOption),
});
type ShopFacets = ReturnType<typeof readFacets>;
export const NO_FACETS = readFacets({});

export const hasPriceBound = ({
  price_min,
  price_max,
}: Pick<ShopFilters, 'price_min' | 'price_max'>) => !!(price_min || price_max);

/** Converts a price bound from the display currency to the store's base currency. */
function baseBound(typed: string, factor: number) {
  const amount = Number(typed);
  return amount && factor !== 1 ? String(roundTo(amount / factor, 4)) : typed;
}

/**
 * `factor` converts the base currency into the display currency. The gold colour isn't sent; it
 * only narrows the loaded pieces.
 */
export function shopQuery(
  filters: ShopFilters,
  sortKey: string,
  basis: string,
  offset: number,
  factor: number,
) {
  const { category, subcategory, karat, year, price_min, price_max } = filters;
  const [sort, order] = sortKey.split(':');
  return {
    categoria: category,
    subcategory,
    karat,
    year,
    price_min: baseBound(price_min, factor),
    price_max: baseBound(price_max, factor),
    sort,
    order,
    formula_id: hasPriceBound(filters) ? basis : '',
    limit: PAGE_SIZE,
    offset,
  };
}

/** The first formula other than "RIS1", the register's reserved amount, if there is one. */
export function defaultBasis(formulas: readonly Pick<PriceFormula, 'id' | 'codice'>[]): string {
  const formula = formulas.find(({ codice }) => codice.toUpperCase() !== 'RIS1') ?? formulas[0];
  return asText(formula?.id);
}

interface ShopPiece extends PieceRecord {
  readonly year: string;
}

function readPieceWithYear(value: unknown): ShopPiece | null {
  const piece = readShopPiece(value);
  const year = firstText(asRecord(value), 'year', 'stock_year', 'manufactured_year');
  return piece && { ...piece, year };
}

interface IgnoredFilter {
  param: string;
  reason: string;
}

function readIgnored(entry: unknown): IgnoredFilter {
  const { param, reason } = asRecord(entry);
  return { param: asText(entry) || asText(param), reason: asText(reason) };
}

export interface ShopPageInfo {
  /** The page's query, as JSON. */
  query: string;
  /** The offset that the page was requested with. */
  offset: number;
  total: number;
  ignored: IgnoredFilter[];
  stale: boolean;
  /** The id of the formula that the server priced by. */
  basis: string;
}

export function readShopPage(response: Fields & { query: { offset: number } }) {
  const { total, filters_ignored, price_formula, stale, query } = response;
  const { offset } = query;
  const meta: ShopPageInfo = {
    query: JSON.stringify(query),
    offset,
    total: asNumber(total),
    ignored: asList(filters_ignored, readIgnored),
    stale: asFlag(stale),
    basis: asText(price_formula) || asText(asRecord(price_formula).id),
  };
  const items = distinctPieces(
    asList(firstFilled(response, 'products', 'data'), readPieceWithYear),
  );
  // An empty first page of a list that isn't empty would never load another.
  if (!offset && meta.total > 0 && !items.length) throw new Failure('Invalid server response');
  // `totalOf` decides when paging ends.
  return { items, more: true, meta };
}

type Page = Pick<ShopPageInfo, 'offset' | 'total'>;

/** A page that adds nothing ends the list, whatever total the server reports. */
export function totalOf(first: Page, latest: Page, loaded: number): number {
  return latest.offset > 0 && loaded <= latest.offset ? loaded : latest.total || first.total;
}

export const carryYears = (pieces: readonly ShopPiece[]) => pieces.some(({ year }) => year);

export function shownPieces(
  pieces: readonly ShopPiece[],
  filters: ShopFilters,
  facets: ShopFacets,
): ShopPiece[] {
  const colour = facets.gold_colors.find(({ id }) => id === filters.gold_color);
  const year = carryYears(pieces) ? filters.year : '';
  return pieces.filter(
    (piece) =>
      (!colour || piece.gold_color.toLowerCase() === colour.name.toLowerCase()) &&
      (!year || piece.year === year),
  );
}

export function yearOptions(facets: ShopFacets, pieces: readonly ShopPiece[]): FacetOption[] {
  if (facets.years.length) return facets.years;
  const years = [...new Set(pieces.map(({ year }) => year).filter(Boolean))].sort().reverse();
  return years.map((year) => ({ id: year, name: year }));
}

/** Which of the set filters the server did not apply. */
export function unsupportedFilters(filters: ShopFilters, ignored: readonly IgnoredFilter[]) {
  const ignores = (...names: string[]) => ignored.some(({ param }) => names.includes(param));
  return {
    yearUnsupported: filters.year !== '' && ignores('year', 'anno'),
    priceUnsupported:
      hasPriceBound(filters) && ignores('price_min', 'price_max', 'prezzo_min', 'prezzo_max'),
    ignoredReason: (name: string) => ignored.find(({ param }) => param === name)?.reason ?? '',
  };
}
