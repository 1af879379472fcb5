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
  // Adds the hearts that were set on other devices.
  getWishlist().merge(lines.map(({ stock_id }) => stock_id));
  return lines;
}

/** The user's saved pieces, including those that are in a named list too; null until loaded. */
export function useSavedPieces() {
  const { count, has } = useWishlist();
  const { data, error, reload } = useLoad(loadHearts, [count]);
  // The last ones stay visible while they reload, and if that fails.
  const [lines, setLines] = useState<readonly WishlistItem[] | null>(null);
  if (data && data !== lines) setLines(data);
  return { lines: lines?.filter(({ stock_id }) => has(stock_id)) ?? null, error, reload };
}

export type SavedPieces = ReturnType<typeof useSavedPieces>;
