/** The exhibition counter, drafts, and sales documents with their lines. */
import { get, idempotentPosts, post, posts, put, queries, remove, searches } from './requests';
import { path } from '../path';
import type { Id } from '../reading';

/**
 * A filter left out, or set to an empty or zero value, is not applied: `erpExhibitionProducts`
 * turns it into null.
 */
interface ProductFilters {
  category?: Id;
  minPrice?: number | string;
  maxPrice?: number | string;
  warehouse?: Id;
  scope?: string;
  per?: number;
}

const draft = (id: Id) => path`/api/erpapp/drafts/${id}`;
const appDoc = (type: string, id: Id) => path`/api/erpapp/app-doc/${type}/${id}`;
/**
 * Lines under `doc/` are separate from those under `app-doc/`, which `erpAppDocLineEdit` builds
 * from `appDoc`.
 */
const docLine = (type: string, id: Id, line: Id) =>
  path`/api/erpapp/doc/${type}/${id}/line/${line}`;

export const documents = {
  ...queries({
    erpDrafts: '/api/erpapp/drafts',
    erpAppDocs: '/api/erpapp/app-docs',
  }),
  ...searches({ erpExhibitionCustomers: '/api/erpapp/exhibition/customers' }),
  ...posts({
    erpCreateExhibitionCustomer: '/api/erpapp/exhibition/customers',
    erpNamecardRead: '/api/erpapp/namecard/read',
    erpNamecardCustomer: '/api/erpapp/namecard/customer',
  }),
  ...idempotentPosts({ erpExhibitionGenerate: '/api/erpapp/exhibition/generate' }),

  // Renames the filters to the server's snake case. Because of `||`, a `minPrice` of 0 becomes
  // null just like '', so it sets no lower bound; '0' as text is kept.
  erpExhibitionProducts: (q?: string, filters: ProductFilters = {}) =>
    get('/api/erpapp/exhibition/products', {
      q,
      category: filters.category || null,
      min_price: filters.minPrice || null,
      max_price: filters.maxPrice || null,
      warehouse: filters.warehouse || null,
      scope: filters.scope || null,
      per: filters.per || null,
    }),

  // Posts to the same path as `erpExhibitionGenerate`. The type is set after the spread, so it
  // overrides a `type` in `fields`: 'Invoice' is sent as 'invoice', and a missing or empty one as
  // 'quotation'.
  erpDraftCreate: (type?: string | null, fields?: object) =>
    post('/api/erpapp/exhibition/generate', {
      ...fields,
      type: (type || 'quotation').toLowerCase(),
    }),
  erpDraft: (id: Id) => get(draft(id)),
  // `signed_by` is present in every request, as an empty string when no signer is given.
  erpDraftSign: (id: Id, data: string, signer?: string) =>
    post(`${draft(id)}/signature`, { data, signed_by: signer || '' }),
  erpDraftUnsign: (id: Id) => remove(`${draft(id)}/signature`),
  erpDraftConvert: (id: Id) => post(`${draft(id)}/convert`, {}),
  erpDraftUpdate: (id: Id, fields?: object) => put(draft(id), fields ?? {}),
  // The password travels as the second argument of `remove`, and is an empty string if the caller
  // has none.
  erpDraftDelete: (id: Id, password?: string) =>
    remove(draft(id), { delete_password: password || '' }),

  erpAppDoc: (type: string, id: Id, form?: string) => get(appDoc(type, id), { form }),
  erpAppDocUpdate: (type: string, id: Id, fields?: object) => put(appDoc(type, id), fields ?? {}),
  erpAppDocLineAdd: (type: string, id: Id, fields?: object) =>
    post(`${appDoc(type, id)}/line`, fields ?? {}),
  erpAppDocLineEdit: (type: string, id: Id, line: Id, fields?: object) =>
    post(appDoc(type, id) + path`/line/${line}`, fields ?? {}),
  // Passing false takes the review back. The optional key is handed to `post` apart from the body,
  // as it is for approval below.
  erpAppDocReview: (type: string, id: Id, reviewed = true, key?: string) =>
    post(`${appDoc(type, id)}/review`, { reviewed }, key),
  erpAppDocApprove: (type: string, id: Id, approved = true, key?: string) =>
    post(`${appDoc(type, id)}/approve`, { approved }, key),

  erpDocLineEdit: (type: string, id: Id, line: Id, fields?: object) =>
    post(docLine(type, id, line), fields ?? {}),
  erpDocLineStock: (type: string, id: Id, line: Id) => get(`${docLine(type, id, line)}/stock`),
  // Takes its document from the `docbuilder` endpoint, so neither `appDoc` nor `docLine` fits its
  // path.
  erpDocDetail: (kind: string, id: Id) => get(path`/api/docbuilder/${kind}/${id}`),
};
