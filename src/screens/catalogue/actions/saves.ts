/** Syncs the wishlist with the trade portal. */
import { useEffect, useRef } from 'react';

import { isBizMenuOn } from '@/context/portal/bizMenu';
import { identity } from '@/context/session/session';
import { afterHearts, getWishlist, sendHeart, unbump } from '@/context/shopping/wishlist';
import { newCorrelationId, track } from '@/diagnostics/analytics';
import { createStore, useStore, type Store } from '@/lib/store';
import type { PieceRecord } from '@/net/piece';
import { postToPortal, wl } from '@/net/portal';
import { asId, asList, asText, type Id } from '@/net/reading';
import { isFailure } from '@/net/result';
import { showAlert } from '@/platform/alerts';

import type { SavedMessage } from './pieceActions';

const confirmedSaves = createStore(0);

/** Increments whenever the portal confirms a save, so that its saved list can be refetched. */
export const useConfirmedSaves = () => useStore(confirmedSaves);

export async function loadSaved(): Promise<void> {
  if (!isBizMenuOn()) return;
  const user = identity();
  const response = await afterHearts(() => wl<'ids'>('saved'));
  if (response.success === true && identity() === user)
    getWishlist().merge(asList(response.ids, asId));
}

const DOUBLE_TAP_MS = 400;
let movedAt = 0;

/**
 * For lists that a piece leaves when its heart is tapped: the second tap of a double tap was not
 * meant for the piece that has moved there.
 */
export function useDoubleTapGuard(pieces: readonly unknown[]) {
  const count = useRef(0);
  useEffect(() => {
    if (pieces.length < count.current) movedAt = Date.now();
    count.current = pieces.length;
  }, [pieces]);
}

/** Updates the heart optimistically; resolves once the server has responded. */
export async function toggleSave(
  piece: PieceRecord,
  list: string,
  toast?: Store<SavedMessage | null>,
) {
  const { has, setSaved, bump } = getWishlist();
  const saved = !has(piece.id);
  if (!saved && Date.now() - movedAt < DOUBLE_TAP_MS) return;
  const correlation_id = newCorrelationId();
  const props = { saved, source: list };
  track('product.save_attempt', {
    product_id: Number(piece.id),
    module: 'wishlist',
    correlation_id,
    props,
  });
  const atShop = setSaved(piece.id, saved);
  // A new object for each tap restarts the toast's timer.
  const message = { ...(saved ? SAVED : REMOVED) };
  toast?.set(message);

  const isTrade = isBizMenuOn();
  const response = await (isTrade ? saveAtPortal(piece.id, saved, correlation_id) : atShop);
  if (!response || !isFailure(response) || response._aborted) return;
  if (!saved) bump(piece.id);
  else if (!isTrade) unbump(piece.id);
  if (toast?.get() === message) toast.set(null);
  showAlert('Could not save', asText(response.message));
}

/** Where trade customers find their saved pieces. Null if the user has changed meanwhile. */
export async function saveAtPortal(id: Id, saved: boolean, correlation_id: string) {
  const user = identity();
  const body = { stock_id: Number(id), saved, channel: 'app', correlation_id };
  const response = await enqueue(id, async () =>
    // It may have waited for an earlier tap, and the user have changed.
    identity() === user ? sendHeart(postToPortal('saved', body)) : null,
  );
  if (response?.success) confirmedSaves.set(confirmedSaves.get() + 1);
  return response;
}

const SAVED: SavedMessage = { text: 'Saved to wishlist', icon: 'heart', linksToWishlist: true };
const REMOVED: SavedMessage = {
  text: 'Removed from wishlist',
  icon: 'heart-dislike-outline',
  linksToWishlist: false,
};

const queues = new Map<string, Promise<unknown>>();

/** Serialises the requests for one piece, so that quick taps reach the portal in order. */
function enqueue<Response>(id: Id, send: () => Promise<Response>): Promise<Response> {
  const key = String(id);
  const request = (queues.get(key) ?? Promise.resolve()).then(send);
  queues.set(key, request);
  void request.then(() => {
    if (queues.get(key) === request) queues.delete(key);
  });
  return request;
}
