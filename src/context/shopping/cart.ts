/** The cart of this device. It is hidden unless the build switches it on. */
import { CART_ENABLED } from '@/config';
import { createStore, derive, useStore } from '@/lib/store';
import { readPrice } from '@/net/piece';
import {
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstFilled,
  type Fields,
  type Id,
} from '@/net/reading';
import { api, getToken } from '@/net/storefront';
import { deviceStorage } from '@/platform/deviceStorage';

import type { CartLine, CartValue, Coupon } from './types';
import { onSession } from '../session/events';

export const cartRemoved = () => !CART_ENABLED;
export const useCartEnabled = () => !cartRemoved();

const SYNC_DEBOUNCE_MS = 1200;

const lines = createStore<CartLine[]>([]);
/**
 * Not persisted: `startCart` stores only `lines`, so the coupon and gift message don't survive a
 * restart.
 */
const extras = createStore<{ coupon: Coupon | null; giftMessage: string }>({
  coupon: null,
  giftMessage: '',
});

/**
 * Ids come as numbers or as text; 12 and '12' are the same piece.
 */
const isSame = (a: Id, b: Id) => String(a) === String(b);

function lineOf(piece: Fields, id: Id, qty: number): CartLine {
  // The first image may be a record with an `image_url` or the address itself; `image` and
  // `thumbnail` take precedence over both.
  const image = Array.isArray(piece.images) ? piece.images[0] : undefined;
  return {
    id,
    name: asText(piece.name || piece.title) || 'Jewellery',
    code: asText(piece.item_code || piece.code),
    price: readPrice(piece, 'price', 'pricecode', 'regular_price') ?? 0,
    image: asText(piece.image || piece.thumbnail || asRecord(image).image_url || image),
    qty,
  };
}

/**
 * A piece that is already in the cart only gains quantity; its line keeps the name, price and
 * image from when it was first added. A record without an id is ignored.
 */
function add(piece: Fields, qty = 1): void {
  const id = asId(firstFilled(piece, 'id', 'stock_id'));
  if (id === null) return;
  const items = lines.get();
  lines.set(
    items.some((line) => isSame(line.id, id))
      ? items.map((line) => (isSame(line.id, id) ? { ...line, qty: line.qty + qty } : line))
      : [...items, lineOf(piece, id, qty)],
  );
}

/**
 * Never sets less than 1, so a quantity of -4 becomes 1; only `remove` takes a line out.
 */
const setQty = (id: Id, qty: number) =>
  lines.set(
    lines.get().map((line) => (isSame(line.id, id) ? { ...line, qty: Math.max(1, qty) } : line)),
  );

const remove = (id: Id) => lines.set(lines.get().filter((line) => !isSame(line.id, id)));

function clear(): void {
  lines.set([]);
  extras.set({ coupon: null, giftMessage: '' });
}

const value = derive<CartValue>([lines, extras], () => {
  const items = lines.get();
  const { coupon: latest, giftMessage } = extras.get();
  const subtotal = items.reduce((sum, { price, qty }) => sum + price * qty, 0);
  // The coupon stays in `extras` when it stops applying, so it returns with its subtotal: valid at
  // 350, null at 400, valid again at 350. A discount of 500 on 350 is capped at 350.
  const coupon = latest?.subtotal === subtotal ? latest : null;
  return {
    items,
    count: items.reduce((sum, { qty }) => sum + qty, 0),
    subtotal,
    discount: coupon ? Math.min(coupon.discount, subtotal) : 0,
    coupon,
    giftMessage,
    add,
    setQty,
    remove,
    clear,
    inCart: (id) => items.some((line) => isSame(line.id, id)),
    setCoupon: (next) => extras.patch({ coupon: next }),
    removeCoupon: () => extras.patch({ coupon: null }),
    setGiftMessage: (text) => extras.patch({ giftMessage: text }),
  };
});

export const getCart = value.get;
export const useCart = () => useStore(value);

/** Also reads lines that older versions of the app have stored. */
function readLine(stored: unknown): CartLine | null {
  const line = asRecord(stored);
  const id = asId(firstFilled(line, 'id', 'stock_id'));
  // A stored line without a usable quantity, or with 0, counts as one piece.
  return id === null ? null : lineOf(line, id, asNumber(line.qty) || 1);
}

let syncTimer: ReturnType<typeof setTimeout> | undefined;

/** Syncs the cart to the server, debounced. */
function sync() {
  // Comes before the token check, so that a change after sign-out also cancels a sync that was
  // still waiting.
  clearTimeout(syncTimer);
  if (!getToken()) return;
  syncTimer = setTimeout(() => {
    // Reads the cart when the timer fires, so one request carries the result of a whole burst.
    void api.cartSync(lines.get().map(({ id, qty }) => ({ id, qty })));
  }, SYNC_DEBOUNCE_MS);
}

/** Restores the persisted cart and persists later changes; returns the cleanup function. */
export function startCart(): () => void {
  let stop: (() => void) | null = null;
  let stopped = false;
  const stopClearing = onSession('newUser', () => {
    // Must precede `clearTimeout`: the subscription below answers this change by starting another
    // sync timer.
    clear();
    // The cart that the new user has on the server stays as it is.
    clearTimeout(syncTimer);
  });
  void deviceStorage.cart.read().then((stored) => {
    // Cleanup may run while storage is still being read; a subscription made after that would
    // never be stopped.
    if (stopped) return;
    const addedBeforeLoad = lines.get();
    const isNew = ({ id }: CartLine) => !addedBeforeLoad.some((line) => isSame(line.id, id));
    // For a piece in both, the line added before loading wins and the quantities aren't summed: 3
    // stored and 1 just added give 1.
    lines.set([...asList(stored, readLine).filter(isNew), ...addedBeforeLoad]);
    sync();
    // Subscribed only now, so that an early change can't overwrite the stored cart before it has
    // been read.
    stop = lines.subscribe(() => {
      void deviceStorage.cart.write(lines.get());
      sync();
    });
  });
  return () => {
    stopped = true;
    stop?.();
    stopClearing();
    clearTimeout(syncTimer);
  };
}
