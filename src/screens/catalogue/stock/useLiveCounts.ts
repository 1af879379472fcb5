import { useEffect, useState } from 'react';

import { wl } from '@/net/portal';

import { normFilters, type FacetBase } from './facets';
import type { Allowed, StockFilters } from './filters';
import { countsAddress } from './query';

const PAUSE = 350;

/** How many pieces each choice of an open sheet would show; the last counts stay until the next. */
export function useLiveCounts(
  open: boolean,
  search: string,
  draft: StockFilters,
  base: FacetBase | null,
  allowed: Allowed,
) {
  const [live, show] = useState<FacetBase | null>(null);
  const address = open && base?.faceted ? countsAddress(search, draft, base, allowed) : null;
  useEffect(() => {
    if (!address) return;
    let isWanted = true;
    const timer = setTimeout(async () => {
      const counts = normFilters(await wl(address));
      if (isWanted && counts) show(counts);
    }, PAUSE);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [address]);
  return live;
}
