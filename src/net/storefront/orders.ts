/** Wishlists, the cart's copy on the server, orders, quotations and their documents. */
import { path, qs } from '../path';
import type { Id } from '../reading';
import { failure, get, getPublic, post, remove } from './core';
import { sendFile } from './upload';
import { quotationPdfUrl } from './urls';

/** One change at a time. */
type LineChange =
  | { qty: number }
  | { notes: string }
  | { attachments: readonly unknown[] }
  | { voice_note: string };

interface SalesDoc {
  items: readonly { id: Id; name: string; code: string; price: number; qty: number }[];
  notes: string;
}

export const orders = {
  wishlist: () => get<'items' | 'wishlist' | 'data'>('/wishlist'),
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
  updateWishlistItem: (id: Id, line: Id, change: LineChange) =>
    post(path`/wishlists/${id}/items/${line}`, change),
  removeWishlistItem: (id: Id, line: Id) => remove(path`/wishlists/${id}/items/${line}`),
  /** Uploads a photo or voice note for a line; the response has its URL. */
  upload: (uri: string, name = 'upload', type = 'application/octet-stream') =>
    sendFile('/upload', ['file', uri, name, type], true, failure('Upload failed')),

  cartSync: (items: readonly { id: Id; qty: number }[]) => post('/cart/sync', { items }),
  coupon: (code: string, subtotal: number) =>
    getPublic<'discount' | 'discount_amount' | 'coupon'>(`/coupon${qs({ code, subtotal })}`),
  shipping: () => getPublic('/shipping'),
  orders: () => get<'orders' | 'data'>('/orders'),
  order: (id: Id) => get(path`/orders/${id}`),
  createReturn: (request: { order_id: Id; return_type: string; return_reason: string }) =>
    post<never>('/returns', request),

  myQuotations: () => get<'docs'>('/my-quotations'),
  quotationPdfUrl,
  quotations: () => get<'docs' | 'data'>('/quotations?mine=1'),
  purchaseOrders: () => get<'docs' | 'data'>('/purchase-orders?mine=1'),
  salesDoc: (kind: string | undefined, id: Id) =>
    get<'doc'>(kind === 'po' ? path`/purchase-orders/${id}` : path`/quotations/${id}`),
  createQuotation: (document: SalesDoc) => post<'doc'>('/quotations', document),
  createPO: (document: SalesDoc) => post<'doc'>('/purchase-orders', document),
  shareDocUpload: (document: {
    filename: string;
    mime: string;
    /** The document as a data URL. */
    data_url: string;
    context: string;
  }) => post<'url'>('/share-doc', document),
  renderPdf: (html: string) => post('/render-pdf', { html }),
};
