import { useState } from 'react';

import { fetchPortalSaved, useConfirmedSaves } from '@/context/shopping/hearts';
import { useWishlist } from '@/context/shopping/wishlist';
import { asList, asNumber } from '@/net/reading';
import type { PortalResult } from '@/net/result';
import type { PageState } from '@/screens/business';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';

/** The saved pieces, as the portal holds them. */
export interface Saved {
  /** Null until they are known. */
  ids: readonly number[] | null;
  /** A failure to show instead of the list while no ids are known. */
  state: PageState | null;
  reload: () => Promise<void>;
}

function readIds(response: PortalResult<'ids'>) {
  if (response.success !== true) throw new Failure('Pull down to try again.');
  return asList(response.ids, (id) => asNumber(id, null));
}

export function useSaved(): Saved {
  // Refetches when a heart is tapped on any screen, and again once the portal has confirmed it.
  const { count, has } = useWishlist();
  const deps = [count, useConfirmedSaves()];
  const { data, error, reload } = useLoad(fetchPortalSaved, deps, readIds);
  // A failed request leaves the ids as they were.
  const [ids, setIds] = useState<readonly number[] | null>(null);
  if (data && data !== ids) setIds(data);
  const state = ids || !error ? null : ({ kind: 'error', message: error } as const);
  // A piece leaves the list with the tap, not with the portal's response.
  return { ids: ids?.filter(has) ?? null, state, reload };
}
