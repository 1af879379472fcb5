import { useEffect, useMemo, useState } from 'react';

import { wl } from '@/net/portal';
import { useDebouncedValue } from '@/ui/data/useDebouncedValue';

import { normFilters, type FacetBase } from './facets';
import type { StockPermissions, StockFilters } from './filters';
import { countsUrl } from './query';

const DEBOUNCE_MS = 350;

/** The facet counts for the open sheet's draft; the previous ones stay until the next arrive. */
export function useLiveCounts(
  open: boolean,
  search: string,
  draft: StockFilters,
  base: FacetBase | null,
  allowed: StockPermissions,
) {
  const [live, setLive] = useState<FacetBase | null>(null);
  const url = open && base?.faceted ? countsUrl(search, draft, base, allowed) : null;
  // Compared by identity, so that returning to an earlier draft restarts the delay too.
  const request = useMemo(() => ({ url }), [url]);
  const isSettled = useDebouncedValue(request, DEBOUNCE_MS) === request;
  useEffect(() => {
    if (!url || !isSettled) return;
    let cancelled = false;
    void wl(url).then((response) => {
      const counts = normFilters(response);
      if (!cancelled && counts) setLive(counts);
    });
    return () => {
      cancelled = true;
    };
  }, [url, isSettled]);
  return live;
}
