/** Saving, comparing, sharing and chatting about the piece of the classic screen. */
import { useState } from 'react';

import { useConfig, useCurrency, useSession } from '@/context/app';
import { isBizMenuOn } from '@/context/portal/bizMenu';
import { sameUser } from '@/context/session/session';
import { addHearts, dropHeart, hasHeart, setPortalHeart } from '@/context/shopping/hearts';
import { newCorrelationId, track } from '@/diagnostics/analytics';
import { joinPresent } from '@/lib/text';
import type { ChatContext } from '@/net/chatContext';
import { asId, asList, asNumber, asRecord, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { shareText } from '@/platform/share';
import { priceText } from '@/screens/catalogue';
import { unconfirmed, warnIfUnanswered } from '@/ui/data/unconfirmed';
import { useNav } from '@/ui/navigation/nav';
import { showToast } from '@/ui/overlays/Toast';

import type { ClassicPiece } from './piece';
import { certificateError, openCertificate } from '../certificates/open';

const MAYBE_SAVED = unconfirmed('the piece', 'saved', 'in your wishlist');

const toast = (text: string) => showToast(text, { duration: 1800 });

/** The classic screen's switches: `const isOn = useSwitches(); isOn('compare')`. */
export function useSwitches() {
  const { feat } = useConfig();
  return (key: string) => feat('product', key);
}

/** Saves into the user's first named list, created if there is none. */
async function saveToFirstList(id: Id) {
  const lists = await api.wishlists();
  // Stop on a failed read: treating it as "no lists" would create a needless new list.
  if (!lists.success) return null;
  // Null when there are no lists or the first has no readable id; both lead to creating one.
  let listId = asId(asList(lists.wishlists, asRecord)[0]?.id);
  if (listId === null) {
    const created = await api.createWishlist('My Wishlist');
    // The new id may be at the top level or inside `wishlist`. If neither holds one, the save ends
    // as null, which the caller treats as a failure.
    listId = created.success ? (asId(created.id) ?? asId(asRecord(created.wishlist).id)) : null;
  }
  return listId === null ? null : api.addWishlistItem(listId, id, 1);
}

/** Starts off each time the screen opens; turning it off sends nothing. */
export function useHeart(id: Id, onSaving: () => void) {
  const nav = useNav();
  const { isAuthed } = useSession();
  const [isOn, setOn] = useState(false);

  // Optimistic: the heart, the animation and the shared hearts all change before the server
  // answers, and a failure undoes the heart and, where needed, the shared entry.
  async function toggleWish() {
    if (!isAuthed) return nav?.navigate('Login');
    setOn(!isOn);
    if (isOn) return;
    // The same id goes to the tracking event and the portal call, so the two can be matched.
    const correlation_id = newCorrelationId();
    track('product.save_attempt', {
      product_id: id,
      module: 'wishlist',
      correlation_id,
      props: { saved: true, source: 'product' },
    });
    onSaving();
    // Must be read before addHearts, which would make it true. It keeps a failed save from
    // removing a heart that was there already.
    const wasSaved = hasHeart(id);
    addHearts([id]);
    // Taken before the await, so it can tell afterwards whether the account changed. If it did,
    // the new user's hearts stay untouched and no message appears.
    const isSameUser = sameUser();
    const response = await saveToFirstList(id);
    if (response?.success) {
      // Trade customers' wishlist tab shows the pieces saved at the portal, not the named lists.
      if (isBizMenuOn()) void setPortalHeart(id, true, correlation_id);
      return toast('♥ Saved to wishlist');
    }
    setOn(false);
    if (!isSameUser()) return;
    if (!wasSaved) dropHeart(id);
    // An unanswered request may still have saved, so the definite failure message is skipped.
    if (warnIfUnanswered(response, MAYBE_SAVED)) return;
    showToast('Could not save to your wishlist. Please try again.');
  }

  return { isOn, toggleWish };
}

export function useShare(piece: ClassicPiece, showPrice: boolean) {
  const { id, name, code } = piece;
  const { money } = useCurrency();
  // `||` also replaces an empty name, which `??` would let through.
  const appName = useConfig().config.app.app_name || 'Halcyra Vetrano';
  return () => {
    track('product.share', { product_id: id, props: { channel: 'native' } });
    // "Ring" with code "R12" gives "Ring (R12)"; one alone stands by itself; with neither, id 7
    // gives "#7".
    const title = name && code ? `${name} (${code})` : name || code || `#${id}`;
    const price = priceText(piece, '', showPrice, money);
    return shareText(`${joinPresent(' — ', title, price)} · ${appName}`);
  };
}

/**
 * Module-wide, so a second tap is ignored while any certificate is opening.
 */
let isOpeningCertificate = false;

/** Opens the piece's certificate; without a link it shows the number. */
export async function viewCertificate(link: string, number: string) {
  if (!link) return toast(`Certificate: ${number}`);
  if (isOpeningCertificate) return;
  isOpeningCertificate = true;
  // The catch comes before the reset; an unhandled rejection would leave the flag set and block
  // later openings.
  await openCertificate(link).catch(certificateError);
  isOpeningCertificate = false;
}

/**
 * One numeric id fills all three id fields.
 */
export function chatContext({ id, name, code }: ClassicPiece, image: string): ChatContext {
  const ref = asNumber(id);
  return {
    kind: 'product',
    screen: 'Product',
    stock_id: ref,
    ref,
    product_id: ref,
    label: name || code || 'Product',
    code,
    image,
  };
}
