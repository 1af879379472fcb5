/** Builds the portal URLs for a stock query. */
import { qs } from '@/net/path';

import type { FacetBase } from './facets';
import { filterParams, type StockPermissions, type StockFilters } from './filters';

export const STOCK_PAGE_SIZE = 15;

export const STOCK_SORTS = [
  { key: '', label: 'Recommended' },
  { key: 'newest', label: 'Newest' },
  { key: 'price_low', label: 'Price: low to high' },
  { key: 'price_high', label: 'Price: high to low' },
  { key: 'dia_high', label: 'Diamond weight: high to low' },
] as const;
export type StockSort = (typeof STOCK_SORTS)[number]['key'];

const isPriceSort = (sort: StockSort) => sort.startsWith('price_');

/** Price sorts are offered only to users who may see prices. */
export const sortsFor = ({ priceOk }: StockPermissions) =>
  STOCK_SORTS.filter(({ key }) => priceOk || !isPriceSort(key));

/** Falls back to the default when the selected sort is not allowed. */
export const effectiveSort = (sort: StockSort, allowed: StockPermissions): StockSort =>
  isPriceSort(sort) && !allowed.priceOk ? '' : sort;

export interface StockQuery {
  search: string;
  sort: StockSort;
  filters: StockFilters;
  base: FacetBase | null;
  allowed: StockPermissions;
}

/** The list's URL, without the `ids` and `offset` that `pieceList` appends. */
export function stockUrl({ search, sort, filters, base, allowed }: StockQuery): string {
  const params = {
    q: search,
    sort: effectiveSort(sort, allowed),
    limit: STOCK_PAGE_SIZE,
    ...filterParams(filters, base, allowed),
  };
  return `stock${qs(params)}`;
}

/** The URL of the counts for the filter sheet's draft. */
export const countsUrl = (
  search: string,
  filters: StockFilters,
  base: FacetBase | null,
  allowed: StockPermissions,
) => `filters${qs({ q: search, ...filterParams(filters, base, allowed) })}`;
