/** Stock and its photos, catalogues, mail, visual search and loose diamonds. */
import { erpUrl, getErpToken } from './core';
import { get, idempotentPosts, post, posts, queries, reads, remove } from './requests';
import { path, qs, withQuery, type Query } from '../path';
import type { Id } from '../reading';

/**
 * The spread tables come first and the written-out methods after them. In an object literal the
 * later key wins, so a method below that took a table's name would silently replace that entry.
 */
export const stock = {
  ...reads({
    erpJewelleryCategories: '/api/erpapp/jewellery-categories',
    erpJewelleryBrowseOptions: '/api/erpapp/jewellery-browse-options',
    erpJewelleryGivenPctRecent: '/api/erpapp/jewellery-given-pct',
    erpMailAccounts: '/api/erpapp/mail/accounts',
    visualSearchCapabilities: '/api/visual-search/capabilities',
    erpDiamondMeta: '/api/diamondstone/meta',
    erpFancyGrid: '/api/fancypricegrid/data',
    erpFancyGridHistory: '/api/fancypricegrid/history',
  }),
  ...queries({
    erpStockPhotos: '/api/erpapp/stock-photos',
    erpJewelleryBrowse: '/api/erpapp/jewellery-browse',
    erpJewellerySold: '/api/erpapp/jewellery-sold',
    erpCatalogues: '/api/erpapp/catalogues',
  }),
  ...posts({
    erpCatalogueSave: '/api/erpapp/catalogues',
    erpMailSend: '/api/erpapp/mail/send',
  }),
  ...idempotentPosts({ erpDiamondSave: '/api/diamondstone' }),

  // `fields` is spread after `item_id`, so an `item_id` inside it would replace the argument.
  erpStockImageSave: (item_id: Id, fields: object = {}) =>
    post('/api/erpapp/stock-image', { item_id, ...fields }),
  erpStockDetail: (kind: string, id: Id) => get('/api/erpapp/stock-detail', { kind, id }),
  // Uses the same endpoint as `erpJewelleryBrowse`. `mode` stands after the spread, so a `mode` in
  // the caller's query cannot replace 'approval'.
  erpJewelleryApproval: (query?: Query) =>
    get('/api/erpapp/jewellery-browse', { ...query, mode: 'approval' }),
  erpJewelleryItem: (code: Id) => get('/api/erpapp/jewellery-item', { code }),
  // `key` is handed to `post` beside the body, not as a field of it.
  erpJewelleryGivenPctSubmit: (ref_no: Id, given_pct: number | string, key?: string) =>
    post('/api/erpapp/jewellery-given-pct', { ref_no, given_pct }, key),

  // Image views can't send headers, so these two put the token in the URL.
  erpStockPhotoUrl(stock_id: Id | null | undefined, width?: number | null): string {
    // The token is read when the URL is built, so a URL kept across a token change still holds the
    // former one.
    const token = getErpToken();
    // `Number(null)` is 0 and `Number(undefined)` is NaN, and neither is above 0, so a missing id
    // gives an empty string, as does a missing token.
    if (!token || !(Number(stock_id) > 0)) return '';
    return erpUrl(`/api/erpapp/stock-photo${qs({ stock_id, w: width, token })}`);
  },
  /** An absolute URL may be another server's, so it never gets the token. */
  erpPhotoSrc(source: string | null | undefined, width?: number | null): string {
    // An absolute URL is returned unchanged and `width` is ignored; null, undefined and an empty
    // source all give an empty string.
    if (!source || /^https?:\/\//i.test(source)) return source ?? '';
    // `slice(1)` takes off the leading question mark of `qs`, since `withQuery` does the joining
    // and `source` may have a query already. A width of 0 becomes null.
    return withQuery(erpUrl(source), qs({ w: width || null, token: getErpToken() }).slice(1));
  },

  erpCatalogue: (id: Id) => get(path`/api/erpapp/catalogues/${id}`),
  erpCatalogueDelete: (id: Id) => remove(path`/api/erpapp/catalogues/${id}`),

  visualSearch: (image: string, options: object = {}) =>
    post('/api/visual-search', { image, ...options }),
  // The defaults precede the spread, so options can override them: `{ limit: 5 }` sends `kind:
  // 'both'` with a limit of 5.
  visualSimilar: (image: string, options: object = {}) =>
    post('/api/visual-search/similar', { image, kind: 'both', limit: 12, ...options }),
  visualSearchHistory: (limit = 50) => get('/api/visual-search/history', { limit }),
  visualSearchHistoryDelete: (searchId: Id) =>
    post('/api/visual-search/history/delete', { searchId }),
  visualSearchHistoryClear: () => post('/api/visual-search/history/clear', {}),

  erpDiamondScanCertificate: (dataUrl: string) =>
    post('/api/diamondstone/scan-certificate', { dataUrl }),
  erpFancyGridSave: (cells: unknown, key?: string) =>
    post('/api/fancypricegrid/save', { cells }, key),
  erpFancyGridAddShape: (shape: string) => post('/api/fancypricegrid/shape', { shape }),
};
