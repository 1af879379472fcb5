/*
 * Holds the state of the shop catalogue and turns it into the pieces on show. Filters, sort and
 * price basis feed `useProducts`, which requests pages from the server; the loaded pieces are then
 * narrowed on the device by gold colour and year. Facts about the whole list, such as its total
 * and the ignored filters, come from the first page's metadata. Several values are adjusted during
 * render, each behind a condition that stops it from repeating.
 */
import { useEffect, useMemo, useState } from 'react';

import { useCurrency } from '@/context/app';
import { track } from '@/diagnostics/analytics';
import { api } from '@/net/storefront';
import { readFormulas } from '@/net/storefront/formulas';
import { useDebouncedValue } from '@/ui/data/useDebouncedValue';
import { useLoad } from '@/ui/data/useLoad';
import { usePages } from '@/ui/data/usePages';

import {
  carryYears,
  defaultBasis,
  hasPriceBound,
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
  type ShopFilters,
  type ShopPageInfo,
} from './shop';

const PRICE_DEBOUNCE_MS = 400;

export type Shop = ReturnType<typeof useShop>;

/** The catalogue's filters, sort and price basis, and the pieces that they select. */
export function useShop(routeCategory: string, priceVisible: boolean) {
  const { filters, ...filterActions } = useFilters(routeCategory, priceVisible);
  const [sort, setSort] = useState(INITIAL_SORT);
  const [formulaId, setFormulaId] = useState('');
  const formulas = useLoad(() => api.hvFormule(), [], readFormulas).data ?? [];
  const facetsLoad = useLoad(() => api.filters(), [], readFacets);
  const facets = facetsLoad.data ?? NO_FACETS;
  const { loaded, first, ...list } = useProducts(filters, sort, formulaId);
  const pieces = shownPieces(loaded, filters, facets);
  // A gold colour counts even if every loaded piece matches, because the server's total knows
  // nothing of it.
  const isNarrowed = filters.gold_color !== '' || pieces.length < loaded.length;

  const offeredBasis = defaultBasis(formulas) || first?.basis;
  // Runs only while no basis is chosen, so it can't overwrite the user's pick. The formulas decide
  // first, then the basis the server reports.
  if (!formulaId && offeredBasis) setFormulaId(offeredBasis);

  return {
    ...list,
    ...filterActions,
    ...unsupportedFilters(filters, first?.ignored ?? []),
    filters,
    activeCount: Object.values(filters).filter(Boolean).length,
    sort,
    setSort,
    formulas,
    formulaId,
    setFormulaId,
    facets,
    facetsError: facetsLoad.error,
    reloadFacets: facetsLoad.reload,
    pieces,
    /** The number of matching pieces; null if pages that are still to load may hold more. */
    count: !isNarrowed ? list.total : list.hasMore ? null : pieces.length,
    priceVisible,
    firstPage: first,
    stale: first?.stale ?? false,
    years: yearOptions(facets, loaded),
    yearPartial: filters.year !== '' && carryYears(loaded) && list.hasMore,
  };
}

/**
 * Hidden prices blank the bounds in the result but leave them in `chosen`, so they return when
 * prices become visible.
 */
function useFilters(routeCategory: string, priceVisible: boolean) {
  const [chosen, setFilters] = useState({ ...NO_FILTERS, category: routeCategory });
  // Filtering by price would reveal the prices.
  const filters = priceVisible ? chosen : { ...chosen, price_min: '', price_max: '' };
  const update = (change: Partial<ShopFilters>) => setFilters((old) => ({ ...old, ...change }));

  const [appliedCategory, setAppliedCategory] = useState(routeCategory);
  // Applies a route category once per change, so the user can still pick another afterwards. An
  // empty one is noted but leaves the current choice alone.
  if (routeCategory !== appliedCategory) {
    setAppliedCategory(routeCategory);
    if (routeCategory) update({ category: routeCategory });
  }

  const { category } = filters;
  useEffect(() => {
    if (!category) return;
    track('catalog.category_pick', { module: 'catalog', props: { category, source: 'shop' } });
  }, [category]);

  return {
    filters,
    update,
    /** Choosing the current option again clears the field. */
    choose: (field: keyof ShopFilters, id: string) =>
      update({ [field]: filters[field] === id ? '' : id }),
    clearAll: () => {
      track('catalog.filter_reset', { module: 'catalog' });
      // Clears the route's category too. It stays cleared until the route brings a different one.
      setFilters(NO_FILTERS);
    },
  };
}

function useProducts(filters: ShopFilters, sort: string, basis: string) {
  const { category, subcategory, karat, year, price_min, price_max } = filters;
  const { currency } = useCurrency();
  // Without a bound the factor is fixed at 1, so switching currency doesn't reload the list.
  const factor = hasPriceBound(filters) ? currency.factor : 1;
  // Compared by identity, so that undoing a change loads again if the change was already sent.
  const bounds = useMemo(() => ({ price_min, price_max, factor }), [price_min, price_max, factor]);
  const settledBounds = useDebouncedValue(bounds, PRICE_DEBOUNCE_MS);
  const pages = usePages(
    async (_, { items }) => {
      // The offset is the number of pieces already loaded. A page that adds nothing therefore
      // leaves that number equal to its own offset, which is how `totalOf` recognises the end. The
      // live filters are used here; the settled bounds only decide when to load.
      const query = shopQuery(filters, sort, basis, items.length, factor);
      // `readShopPage` needs the query to learn the page's offset.
      return { ...(await api.products(query)), query };
    },
    [category, subcategory, karat, year, settledBounds, sort, basis],
    readShopPage,
    { keepPrevious: true, idOf: ({ id }) => String(id) },
  );

  const latest = pages.meta;
  const [first, setFirst] = useState<ShopPageInfo>();
  // Keeps the metadata of the page at offset 0 while later pages replace `latest`. The identity
  // check ends the extra render.
  if (!latest?.offset && latest !== first) setFirst(latest);

  const loaded = pages.items ?? [];
  const total = first && latest ? totalOf(first, latest, loaded.length) : 0;
  const hasMore = loaded.length < total;
  const { loading, error, loadingMore, loadMoreError, reload } = pages;
  return {
    loaded,
    first,
    total,
    hasMore,
    loading,
    error,
    loadingMore,
    loadMoreError,
    loadProducts: reload,
    // `readShopPage` reports more for every page, so this check is what stops the paging.
    loadMore: () => void (hasMore && pages.loadMore()),
  };
}
