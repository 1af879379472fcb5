import { useWishlist } from '@/context/shopping/wishlist';
import { wl } from '@/net/portal';
import { asList, asNumber } from '@/net/reading';
import type { PortalResult } from '@/net/result';
import type { PageState } from '@/screens/business';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';

import { useSavesAnswered } from '../saves';

/** The saved pieces, as the portal holds them. */
export interface Saved {
  /** Null until they are known. */
  ids: readonly number[] | null;
  /** Stands in place of the list while no ids are known. */
  state: PageState | null;
  reload: () => Promise<void>;
}

function readIds(answer: PortalResult<'ids'>) {
  if (answer.success !== true) throw new Failure('Pull down to try again.');
  return asList(answer.ids, (id) => asNumber(id, null));
}

export function useSaved(): Saved {
  // A heart changes what is saved, on whichever page it is; the portal knows once it has answered.
  const { count } = useWishlist();
  const on = [count, useSavesAnswered()];
  const { data, error, reload } = useLoad(() => wl('saved'), on, readIds, { keepPrevious: true });
  const state = data || !error ? null : ({ kind: 'error', message: error } as const);
  return { ids: data ?? null, state, reload };
}
