import type { Fields, Id } from '@/net/reading';
import type { ApiResult } from '@/net/result';

export interface NamedWishlist {
  id: Id;
  name: string;
  description: string;
  /** Null when the server sent no count. */
  item_count: number | null;
}

/** A piece by its record (`id`, else `stock_id`) or by its id alone. */
export type PieceLike = Fields | Id | null | undefined;

export interface WishlistValue {
  ids: ReadonlySet<string>;
  count: number;
  has: (id: Id) => boolean;
  /** Saves a piece, or opens the list picker for it; false when there was nothing to do. */
  add: (piece: PieceLike) => boolean;
  remove: (id: Id) => void;
  /** Marks a piece as saved locally, without a request. */
  bump: (id: Id | null | undefined) => void;
  /** Resolves to the storefront's response; null without an id. */
  setSaved: (piece: PieceLike, saved: boolean) => Promise<ApiResult | null>;
  merge: (ids: readonly Id[]) => void;
  refresh: () => Promise<void>;
  lists: NamedWishlist[];
  loadLists: () => Promise<NamedWishlist[]>;
  /** Resolves to the named list's response; null without an id. */
  saveTo: (listId: Id, piece: PieceLike) => Promise<ApiResult | null>;
  /** Opens the list picker; null closes it. */
  promptSave: (piece: PieceLike) => void;
}

export interface CartLine {
  id: Id;
  name: string;
  code: string;
  /** In the store's base currency. */
  price: number;
  image: string;
  qty: number;
}

export interface Coupon {
  code: string;
  discount: number;
  /** The cart's subtotal when the discount was calculated. */
  subtotal: number;
}

export interface CartValue {
  items: CartLine[];
  count: number;
  subtotal: number;
  discount: number;
  /** Null once the subtotal has changed, because the discount no longer applies. */
  coupon: Coupon | null;
  giftMessage: string;
  add: (piece: Fields, qty?: number) => void;
  setQty: (id: Id, qty: number) => void;
  remove: (id: Id) => void;
  clear: () => void;
  inCart: (id: Id) => boolean;
  setCoupon: (coupon: Coupon) => void;
  removeCoupon: () => void;
  setGiftMessage: (text: string) => void;
}
