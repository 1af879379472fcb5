/** The cart's copy on the server, orders, quotations and their documents. */
import { get, getPublic, post } from './core';
import { quotationPdfUrl } from './urls';
import { path, qs } from '../path';
import type { Id } from '../reading';

interface SalesDoc {
  items: readonly { id: Id; name: string; code: string; price: number; qty: number }[];
  notes: string;
}

export const orders = {
  // Only ids and quantities are sent, no names or prices.
  cartSync: (items: readonly { id: Id; qty: number }[]) => post('/cart/sync', { items }),
  // Needs no sign-in: like the shipping request below, it goes out without the token.
  coupon: (code: string, subtotal: number) =>
    getPublic<'discount' | 'discount_amount' | 'coupon'>(`/coupon${qs({ code, subtotal })}`),
  shipping: () => getPublic('/shipping'),
  orders: () => get<'orders' | 'data'>('/orders'),
  // The id goes through the `path` tag because it forms a segment of the path; queries are built
  // with `qs` instead.
  order: (id: Id) => get(path`/orders/${id}`),
  createReturn: (request: { order_id: Id; return_type: string; return_reason: string }) =>
    post<never>('/returns', request),

  myQuotations: () => get<'docs'>('/my-quotations'),
  quotationPdfUrl,
  quotations: () => get<'docs' | 'data'>('/quotations?mine=1'),
  purchaseOrders: () => get<'docs' | 'data'>('/purchase-orders?mine=1'),
  // Only 'po' selects a purchase order. Any other kind, undefined included, reads a quotation, so
  // a new kind of document needs its own case here.
  salesDoc: (kind: string | undefined, id: Id) =>
    get<'doc'>(kind === 'po' ? path`/purchase-orders/${id}` : path`/quotations/${id}`),
  // Takes the same document as createPO; the endpoint alone decides which kind is created.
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
