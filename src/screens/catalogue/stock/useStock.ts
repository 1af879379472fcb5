import { useEffect, useState } from 'react';

import { createStore, useStore } from '@/lib/store';
import { wl } from '@/net/portal';
import { messageOf, type PortalResult } from '@/net/result';
import type { PageState } from '@/screens/business';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { useRefresh } from '@/ui/data/useOnReturn';

import { mayFilterImages, mayUsePrices, normFilters, type FacetBase } from './facets';
import { categoryKey, suggestedFilter, type CategoryParam } from './filterPresets';
import { DEFAULT_STOCK_FILTERS, type StockFilters } from './filters';
import { createPieceList, type Ids } from './pieceList';
import { stockUrl, type StockSort } from './query';
import type { Suggestion } from '../suggest/suggestions';

/** The stock query and its result. `ids` restricts it to the saved pieces. */
export function useStock(ids: Ids, category?: CategoryParam) {
  // A store, so that a keystroke re-renders only the search field.
  const [searchInput] = useState(() => createStore(''));
  const [search, setSearch] = useState('');
  const [sort, setSort] = useState<StockSort>('');
  const [filters, setFilters] = useState<StockFilters>({
    ...DEFAULT_STOCK_FILTERS,
    photo: ids ? '' : '1',
  });
  const options = useLoad(() => wl<never>('filters'), [], readBase);
  const base = options.data ?? null;
  // Kept while the options are requested again.
  const [lastError, setLastError] = useState(options.error);
  if (options.error !== null && options.error !== lastError) setLastError(options.error);
  useCategoryParam(base, category, (key) => setFilters({ ...filters, cats: [key] }));

  const [list] = useState(() => createPieceList((url) => wl(url)));
  const result = useStore(list.store);
  const allowed = { priceOk: mayUsePrices(base, result.prices), showImg: mayFilterImages(base) };
  const url = stockUrl({ search, sort, filters, base, allowed });
  // The URL also changes when the filter options arrive.
  const choice = JSON.stringify([search, sort, filters]);
  useEffect(() => list.open(url, ids, choice), [list, url, ids, choice]);
  useEffect(() => list.close, [list]);
  useRefresh(list);
  // The whole stock must not pass for the category.
  const categoryFailure: PageState | null =
    category && !base && lastError !== null ? { kind: 'error', message: lastError } : null;

  const searchFor = (text: string) => {
    searchInput.set(text);
    setSearch(text);
  };
  return {
    searchInput,
    search,
    searchFor,
    sort,
    setSort,
    filters,
    setFilters,
    base,
    allowed,
    result,
    /** A failure to show instead of the list. */
    state: result.state ?? categoryFailure,
    /** Identifies what the customer has asked for. */
    choice,
    /** Set if the filter options could not be loaded. */
    optionsError: options.error,
    reloadOptions: options.reload,
    /** Sets the filter that the suggestion names, or searches for its name. */
    applySuggest(item: Suggestion) {
      const patch = suggestedFilter(base, item);
      searchFor(patch ? '' : item.name);
      if (patch) setFilters({ ...filters, ...patch });
    },
    loadMore: list.loadMore,
    retryMore: list.retryMore,
    async reload() {
      await Promise.all([list.reload(), base ? null : options.reload()]);
    },
  };
}

export type Stock = ReturnType<typeof useStock>;

function readBase(response: PortalResult<never>) {
  const base = normFilters(response);
  if (base) return base;
  throw new Failure(messageOf(response, 'The filter options could not be loaded.'), response);
}

/** Applies the category that the screen was opened with, once the facets have loaded. */
function useCategoryParam(
  base: FacetBase | null,
  category: CategoryParam | undefined,
  onSelect: (key: string) => void,
) {
  const requested = base && category ? JSON.stringify(category) : '';
  const [applied, setApplied] = useState('');
  if (requested === applied) return;
  setApplied(requested);
  const key = base && category && categoryKey(base, category);
  if (key) onSelect(key);
}
