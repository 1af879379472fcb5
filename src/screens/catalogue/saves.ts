/** The hearts of the trade portal. */
import { identity } from '@/context/session/session';
import { getWishlist } from '@/context/shopping/wishlist';
import { newCorrelationId, track } from '@/diagnostics/analytics';
import { createStore, useStore, type Store } from '@/lib/store';
import { wl } from '@/net/portal';
import { asId, asList, type Id } from '@/net/reading';
import { showAlert } from '@/platform/alerts';
import { hasPortal, postToPortal } from '@/screens/business';

import type { Note } from './actions';
import type { PieceRecord } from './piece';

const answered = createStore(0);

/** Changes whenever the portal has confirmed a save: what it lists as saved is another now. */
export const useSavesAnswered = () => useStore(answered);

export async function loadSaved(): Promise<void> {
  if (!(await hasPortal())) return;
  const person = identity();
  const answer = await wl<'ids'>('saved');
  if (answer.success === true && identity() === person)
    getWishlist().merge(asList(answer.ids, asId));
}

/** The heart answers at once. Resolves when the portal has answered. */
export async function savePiece(piece: PieceRecord, list: string, said: Store<Note | null>) {
  const { has, setSaved, bump } = getWishlist();
  const saved = !has(piece.id);
  const stock_id = Number(piece.id);
  const correlation_id = newCorrelationId();
  const props = { saved, source: list };
  track('product.save_attempt', {
    product_id: stock_id,
    module: 'wishlist',
    correlation_id,
    props,
  });
  setSaved(piece, saved);
  // A note of its own for each tap: every one stays its full time.
  const note = { ...(saved ? SAVED : REMOVED) };
  said.set(note);
  if (!(await hasPortal())) return;

  const body = { stock_id, saved, channel: 'app', correlation_id };
  const answer = await inTurn(piece.id, () => postToPortal('saved', body));
  if (answer.success) {
    answered.set(answered.get() + 1);
    return;
  }
  if (!saved) bump(piece.id);
  if (said.get() === note) said.set(null);
  showAlert('Could not save', answer.message);
}

const SAVED: Note = { text: 'Saved to wishlist', icon: 'heart', go: true };
const REMOVED: Note = { text: 'Removed from wishlist', icon: 'heart-dislike-outline', go: false };

const last = new Map<string, Promise<unknown>>();

/** Taps on one heart reach the portal in their order, however quick they come. */
function inTurn<Answer>(id: Id, send: () => Promise<Answer>): Promise<Answer> {
  const key = String(id);
  const mine = (last.get(key) ?? Promise.resolve()).then(send);
  last.set(key, mine);
  void mine.then(() => {
    if (last.get(key) === mine) last.delete(key);
  });
  return mine;
}
