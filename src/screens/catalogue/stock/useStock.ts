import { useEffect, useState, useSyncExternalStore } from 'react';

import { createStore } from '@/lib/store';
import { wl } from '@/net/portal';
import { useLoad } from '@/ui/data/useLoad';

import { mayFilterImages, mayUsePrices, normFilters, type FacetBase } from './facets';
import { categoryKey, suggestedFilter, type CategoryParam } from './filterPresets';
import { DEFAULT_STOCK_FILTERS, type StockFilters } from './filters';
import { createPieceList, type Ids } from './pieceList';
import { stockAddress, type StockSort } from './query';
import type { Suggestion } from '../suggest/suggestions';

/** What a person looks for in the stock, and what is found. `ids` are the saved pieces, if only those. */
export function useStock(ids: Ids, category?: CategoryParam) {
  // Only the search field redraws with every letter.
  const [typed] = useState(() => createStore(''));
  const [search, seek] = useState('');
  const [sort, setSort] = useState<StockSort>('');
  const [filters, setFilters] = useState<StockFilters>({
    ...DEFAULT_STOCK_FILTERS,
    photo: ids ? '' : '1',
  });
  const options = useLoad(() => wl('filters'), [], normFilters);
  const base = options.data ?? null;
  usePickedCategory(base, category, (key) => setFilters({ ...filters, cats: [key] }));

  const [list] = useState(() => createPieceList((address) => wl(address)));
  const found = useSyncExternalStore(list.subscribe, list.read, list.read);
  const allowed = { prices: mayUsePrices(base, found.prices), images: mayFilterImages(base) };
  const address = stockAddress({ search, sort, filters, base, allowed });
  // Whoever opens the rings is not shown necklaces first.
  const isSettled = !category || !!base || !options.loading;
  useEffect(() => {
    if (isSettled) void list.open(address, ids);
  }, [list, isSettled, address, ids]);
  useEffect(() => list.close, [list]);

  const searchFor = (text: string) => {
    typed.set(text);
    seek(text);
  };
  return {
    ...{ typed, search, searchFor, sort, setSort, filters, setFilters, base, allowed, found },
    /** A suggestion that names a filter sets it; any other is searched for. */
    applySuggest(item: Suggestion) {
      const wanted = suggestedFilter(base, item);
      searchFor(wanted ? '' : item.name);
      if (wanted) setFilters({ ...filters, ...wanted });
    },
    more: list.more,
    retryMore: list.retryMore,
    async reload() {
      await Promise.all([list.reload(), base ? null : options.reload()]);
    },
  };
}

export type Stock = ReturnType<typeof useStock>;

/** Chooses the category that the page was opened for, as soon as the portal's names are known. */
function usePickedCategory(
  base: FacetBase | null,
  category: CategoryParam | undefined,
  pick: (key: string) => void,
) {
  const wish = base && category ? JSON.stringify(category) : '';
  const [taken, take] = useState('');
  if (wish === taken) return;
  take(wish);
  const key = base && category && categoryKey(base, category);
  if (key) pick(key);
}
