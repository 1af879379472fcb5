/** What a person looks for in the stock, as the portal's address of it. */
import { qs } from '@/net/path';

import type { FacetBase } from './facets';
import { filterParams, type Allowed, type StockFilters } from './filters';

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

/** The sorts on offer; those by price only for people who may see prices. */
export const sortsFor = ({ prices }: Allowed) =>
  STOCK_SORTS.filter(({ key }) => prices || !isPriceSort(key));

/** The chosen sort as far as it is on offer. */
export const sortInForce = (sort: StockSort, allowed: Allowed): StockSort =>
  isPriceSort(sort) && !allowed.prices ? '' : sort;

export interface StockWish {
  search: string;
  sort: StockSort;
  filters: StockFilters;
  base: FacetBase | null;
  allowed: Allowed;
}

/** The address of the list, which adds the ids that it is restricted to, and the page's offset. */
export function stockAddress({ search, sort, filters, base, allowed }: StockWish): string {
  const params = {
    q: search,
    sort: sortInForce(sort, allowed),
    limit: STOCK_PAGE_SIZE,
    ...filterParams(filters, base, allowed),
  };
  return `stock${qs(params)}`;
}

/** The address of the counts that fit the filters of an open sheet. */
export const countsAddress = (
  search: string,
  filters: StockFilters,
  base: FacetBase | null,
  allowed: Allowed,
) => `filters${qs({ q: search, ...filterParams(filters, base, allowed) })}`;
