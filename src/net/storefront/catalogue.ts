/** Home, the catalogue, piece details and certificates. */
import { failure, get, getPublic, post, postPublic, remove, req } from './core';
import { sendFile, upload } from './upload';
import { authorizedMediaUrl } from './urls';
import { path, qs, type Query } from '../path';
import type { Id } from '../reading';

/**
 * Six times the 10 s that `timeoutFor` gives a small request.
 */
const VISUAL_SEARCH_TIMEOUT_MS = 60_000;

interface PageParams {
  limit?: number;
  page?: number;
  q?: string;
}
/**
 * Picks the three fields by name, so other properties on a caller's object don't reach the query.
 */
const pageQuery = ({ limit, page, q }: PageParams) => qs({ limit, page, q });

/**
 * The helper behind a method decides what happens offline. `get` sends the token and its responses
 * are never cached, so `products` fails without a connection; `getPublic` sends none and can fall
 * back to a stored copy, as `filters` does.
 */
export const catalogue = {
  home: () => get('/home?channel=app'),
  categories: () => get<'categories' | 'data'>('/categories?channel=app'),
  filters: () =>
    getPublic<'categories' | 'subcategories' | 'karats' | 'gold_colors' | 'years'>('/filters'),
  listingContent: (category: string) => getPublic(`/listing-content${qs({ category })}`),
  // A non-empty bare list counts as an invalid response here, because `get` doesn't set
  // `acceptsList`; `productList` does.
  products: (filters: Query = {}) =>
    get<'products' | 'data' | 'total' | 'filters_ignored' | 'price_formula' | 'stale'>(
      `/products${qs(filters)}`,
    ),
  /** `products` for a caller that also reads a bare list of pieces. */
  productList: (filters: Query) =>
    req(`/products${qs(filters)}`, { auth: true, acceptsList: true }),
  product: (id: Id) => get(path`/products/${id}`),
  productGallery: (id: Id) =>
    get<'images' | 'videos' | 'videos_360'>(path`/products/${id}/gallery`),
  galleryAssetUrl: authorizedMediaUrl,

  search: (q: string) => get<'suggestions' | 'products'>(`/search${qs({ q })}`),
  searchSuggest: (q: string) => get(`/products/search-suggest${qs({ q })}`),
  // The default name and type describe a JPEG, for callers that have only a URI. The prepared
  // failure is marked `_network`, so `isFailure` recognizes it.
  visualSearch: (uri: string, name = 'photo.jpg', type = 'image/jpeg') =>
    sendFile(
      '/visual-search',
      ['image', uri, name, type],
      false,
      failure('Visual search failed', '_network'),
      VISUAL_SEARCH_TIMEOUT_MS,
    ),
  recommend: (id: Id) => get<'complete_set'>(path`/recommendations?product_id=${id}`),
  // The same endpoint as `recommend` without a product id; the pieces are read from `products`,
  // not `complete_set`.
  recommendForYou: () => get<'products'>('/recommendations'),

  reviewSummary: (id: Id) =>
    getPublic<'summary' | 'sentiment' | 'count' | 'avg'>(path`/reviews/summary?product_id=${id}`),
  reviewsList: (id: Id) => getPublic<'reviews' | 'summary'>(path`/reviews?product_id=${id}`),
  submitReview: (review: {
    product_id: Id;
    rating: number;
    name: string;
    title: string;
    review: string;
  }) => post('/reviews', review),
  // Sent without the token, unlike `submitReview`, so the sender's contact details have to be in
  // the body.
  askQuestion: (question: {
    stock_id: Id;
    name: string;
    email: string;
    phone: string;
    message: string;
  }) => postPublic<'ok'>('/ask', question),
  deliveryCheck: (pincode: string) => getPublic(`/delivery-check${qs({ pincode })}`),
  exhibitions: () => getPublic<'upcoming' | 'past'>('/exhibitions'),

  itemCerts: (item_ref: Id) =>
    getPublic<'certificates' | 'total'>(`/item-certificates${qs({ item_ref })}`),
  itemCertsAll: (page: PageParams = {}) => getPublic(`/item-certificates${pageQuery(page)}`),
  certifiedStones: (page: PageParams = {}) =>
    getPublic<'pieces'>(`/item-certificates/pieces${pageQuery(page)}`),
  // `String` joins the references with commas: `[3, 'A7']` becomes `3,A7`, and an empty list
  // becomes ''. Their order is part of the URL, so the same references in another order are cached
  // separately.
  itemCertCounts: (refs: readonly Id[] = []) =>
    getPublic<'counts'>(`/item-certificates/counts${qs({ refs: String(refs) })}`),
  // Goes through `upload` instead of `post`, which has no way to take `onProgress`.
  addItemCert: (
    certificate: {
      item_ref: Id;
      item_code: string;
      item_name: string;
      title: string;
      mime: string;
      filename: string;
      /** The image as a data URL. */
      data_url: string;
      uploaded_by: string;
    },
    options: { onProgress?: (fraction: number) => void } = {},
  ) => upload('/item-certificates', certificate, options),
  // Leaves the public cache alone: a stored `itemCerts` response stays until a newer one replaces
  // it, it expires or is evicted, or the cache is cleared.
  removeItemCert: (id: Id) => remove<never>(path`/item-certificates/${id}`),
};
