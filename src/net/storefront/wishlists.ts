/** The saved pieces, and the named wishlists. */
import { failure, get, post, remove } from './core';
import { sendFile } from './upload';
import { path } from '../path';
import type { Id } from '../reading';

/** One change at a time. */
type LineChange =
  | { qty: number }
  | { notes: string }
  | { attachments: readonly unknown[] }
  | { voice_note: string };

/**
 * Two families of paths meet here: `/wishlist` is keyed by stock id alone, while `/wishlists/...`
 * needs a list's id first and, for a single entry, the line's id after it.
 */
export const wishlists = {
  wishlist: () => get<'items' | 'wishlist' | 'data'>('/wishlist'),
  // The parameter's name is also the key in the posted body, so renaming `stock_id` would change
  // the request.
  addWishlist: (stock_id: Id) => post('/wishlist', { stock_id }),
  removeWishlist: (stockId: Id) => remove(path`/wishlist/${stockId}`),
  wishlists: () => get<'wishlists'>('/wishlists'),
  wishlistDetail: (id: Id) => get<'list' | 'items'>(path`/wishlists/${id}`),
  createWishlist: (name: string, description?: string) =>
    post<'id' | 'wishlist' | 'wishlists'>('/wishlists', { name, description }),
  updateWishlist: (id: Id, change: object) => post<'share_url'>(path`/wishlists/${id}`, change),
  deleteWishlist: (id: Id) => remove(path`/wishlists/${id}`),
  clearWishlist: (id: Id) => post(path`/wishlists/${id}/clear`),
  addWishlistItem: (id: Id, stock_id: Id, qty?: number, notes?: string) =>
    post(path`/wishlists/${id}/items`, { stock_id, qty, notes }),
  // `line` goes into the path and is not the `stock_id` that `addWishlistItem` posts. The change
  // is sent as it stands, so its keys are the body's keys.
  updateWishlistItem: (id: Id, line: Id, change: LineChange) =>
    post(path`/wishlists/${id}/items/${line}`, change),
  removeWishlistItem: (id: Id, line: Id) => remove(path`/wishlists/${id}/items/${line}`),
  /** Uploads a photo or voice note for a line; the response has its URL. */
  upload: (uri: string, name = 'upload', type = 'application/octet-stream') =>
    sendFile('/upload', ['file', uri, name, type], true, failure('Upload failed')),
};
