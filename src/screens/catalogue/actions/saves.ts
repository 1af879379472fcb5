/** The heart of a piece card. */
import { isBizMenuOn } from '@/context/portal/bizMenu';
import { session } from '@/context/session/session';
import {
  addHearts,
  dropHeart,
  hasHeart,
  setHeart,
  setPortalHeart,
} from '@/context/shopping/hearts';
import { newCorrelationId, track } from '@/diagnostics/analytics';
import type { Store } from '@/lib/store';
import type { PieceRecord } from '@/net/piece';
import { asText } from '@/net/reading';
import { isFailure } from '@/net/result';
import { showAlert } from '@/platform/alerts';

import type { SavedMessage } from './pieceActions';

/** Updates the heart optimistically; resolves once the server has responded. */
export async function toggleSave(
  piece: PieceRecord,
  list: string,
  toast?: Store<SavedMessage | null>,
) {
  // Read before `setHeart` changes it. Everything up to the `await` runs in one go, so quick taps
  // alternate correctly.
  const saved = !hasHeart(piece.id);
  const correlation_id = newCorrelationId();
  const props = { saved, source: list };
  track('product.save_attempt', {
    product_id: Number(piece.id),
    module: 'wishlist',
    correlation_id,
    props,
  });
  const atShop = setHeart(piece.id, saved);
  // A new object for each tap restarts the toast's timer.
  const message = { ...(saved ? SAVED : REMOVED) };
  toast?.set(message);

  const isTrade = isBizMenuOn();
  // The portal also says why a visitor can't save.
  const isVisitor = session.get().user === null;
  // The shop is told in each case, but for a trade customer or a visitor the portal's reply
  // decides whether the tap failed.
  const response = await (isTrade || isVisitor
    ? setPortalHeart(piece.id, saved, correlation_id)
    : atShop);
  // An empty or aborted response is no refusal, so the heart stays as tapped and no alert appears.
  if (!response || !isFailure(response) || response._aborted) return;
  if (!saved) addHearts([piece.id]);
  else if (!isTrade) dropHeart(piece.id);
  // Compares the object, not the text: if a later tap has put up its own toast, that one stays.
  if (toast?.get() === message) toast.set(null);
  showAlert('Could not save', asText(response.message));
}

/**
 * Templates only. `toggleSave` copies them, since the same object twice would not count as a new
 * message.
 */
const SAVED: SavedMessage = { text: 'Saved to wishlist', icon: 'heart', linksToWishlist: true };
const REMOVED: SavedMessage = {
  text: 'Removed from wishlist',
  icon: 'heart-dislike-outline',
  linksToWishlist: false,
};
