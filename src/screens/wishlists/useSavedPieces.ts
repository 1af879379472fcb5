import { useState } from 'react';

import { fetchSaved } from '@/context/shopping/hearts';
import { getWishlist, useWishlist } from '@/context/shopping/wishlist';
import { firstFilled } from '@/net/reading';
import { unwrap } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';

import { readSavedLines, type WishlistItem } from './wishlist';

export const loadSavedLines = () =>
  unwrap(fetchSaved(), (response) =>
    readSavedLines(firstFilled(response, 'items', 'wishlist', 'data')),
  );

async function loadHearts() {
  const lines = await loadSavedLines();
  // Hearts may have been set on another device.
  getWishlist().merge(lines.map(({ stock_id }) => stock_id));
  return lines;
}

/** The pieces with a heart, whether or not a named list has them too; null until they are known. */
export function useSavedPieces() {
  const { count, has } = useWishlist();
  const { data, error, reload } = useLoad(loadHearts, [count]);
  // They stay while they load again, and when that fails.
  const [lines, setLines] = useState<readonly WishlistItem[] | null>(null);
  if (data && data !== lines) setLines(data);
  return { lines: lines?.filter(({ stock_id }) => has(stock_id)) ?? null, error, reload };
}

export type SavedPieces = ReturnType<typeof useSavedPieces>;
