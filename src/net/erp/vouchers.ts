/** Receipts, material issue and return, and job transfer. */
import { get, idempotentPosts, post, posts, queries, reads } from './requests';
import { path, type Query } from '../path';
import type { Id } from '../reading';

/**
 * Sent by the three receipt searches below: customers, cash and bank, and income ledgers. The
 * searches for material issue, job transfer and material return send no limit.
 */
const SEARCH_LIMIT = 30;
/**
 * `Number` cannot yield a slash or a question mark, so the id stays one path segment without
 * escaping: '042' becomes `/api/materialreturn/42`. Reading, saving and deleting a return share
 * this, so their paths change together.
 */
const materialReturn = (id: Id) => `/api/materialreturn/${Number(id)}`;

export const vouchers = {
  ...reads({
    erpReceiptNew: '/api/erpapp/receipts/new',
    erpMaterialIssueOptions: '/api/materialissue/options',
    erpMaterialIssueVoucher: '/api/materialissue/voucher',
    erpJtOptions: '/api/jobtransfer/options',
    erpMrOptions: '/api/materialreturn/options',
    erpMrVoucher: '/api/materialreturn/voucher',
  }),
  ...queries({
    erpReceipts: '/api/erpapp/receipts',
    erpReceiptSummary: '/api/erpapp/receipts/summary',
  }),
  ...posts({ erpJtSave: '/api/jobtransfer/save' }),
  ...idempotentPosts({
    erpReceiptPost: '/api/erpapp/receipts',
    erpMaterialIssueSave: '/api/materialissue',
  }),

  erpReceiptCustomers: (q?: string) =>
    get('/api/erpapp/receipts/customers', { q, limit: SEARCH_LIMIT }),
  erpReceiptCashBank: (q?: string) =>
    get('/api/erpapp/receipts/cash-bank', { q, limit: SEARCH_LIMIT }),
  erpReceiptIncomeLedgers: (q?: string) =>
    get('/api/erpapp/receipts/income-ledgers', { q, limit: SEARCH_LIMIT }),
  // Posts to the path that `erpReceiptIncomeLedgers` reads; only the HTTP method tells the two
  // apart.
  erpReceiptIncomeLedgerAdd: (name: string) =>
    post('/api/erpapp/receipts/income-ledgers', { name }),
  erpReceiptOpenInvoices: (customer_id: Id) =>
    get('/api/erpapp/receipts/open-invoices', { customer_id }),
  erpReceipt: (id: Id) => get(path`/api/erpapp/receipts/${id}`),
  // The receipt is named in the path, while the reason and the password travel in the body and
  // stay out of the URL.
  erpReceiptCancel: (id: Id, reason: string, password?: string) =>
    post(path`/api/erpapp/receipts/${id}/cancel`, { reason, password }),

  erpMaterialIssueSearch: (type: string, q?: string) =>
    get('/api/materialissue/search', { type, q }),
  erpMaterialIssueWorksheetDetails: (worksheet_id: Id) =>
    get('/api/materialissue/worksheet-details', { worksheet_id }),
  erpMaterialIssueStockDetails: (stock_id: Id) =>
    get('/api/materialissue/stock-details', { stock_id }),
  erpMaterialIssueScanSlip: (image: string, mime: string) =>
    post('/api/materialissue/scan-slip', { image, mime }),
  erpMaterialIssueScanBag: (image: string, mime: string) =>
    post('/api/materialissue/scan-bag', { image, mime }),

  // An empty or zero `processId` is turned into null, so 0 never reaches the server as a process
  // id. The field is also renamed to `process_id`.
  erpJtSearch: (type: string, q?: string, processId?: Id | null) =>
    get('/api/jobtransfer/search', { type, q, process_id: processId || null }),
  erpJtLedger: (ledger_id: Id) => get('/api/jobtransfer/ledger', { ledger_id }),
  erpJtJob: (invoice_no: Id) => get('/api/jobtransfer/job', { invoice_no }),
  erpJtGet: (id: Id, query?: Query) => get(path`/api/jobtransfer/${id}`, query),

  erpMrSearch: (type: string, q?: string) => get('/api/materialreturn/search', { type, q }),
  erpMrList: (search?: string, page?: number, size?: number) =>
    get('/api/materialreturn/list', { search, page, size }),
  erpMrGet: (id: Id) => get(materialReturn(id)),
  erpMrWorksheetDetails: (worksheet_id: Id) =>
    get('/api/materialreturn/worksheet-details', { worksheet_id }),
  erpMrWorksheetIssued: (worksheet_id: Id) =>
    get('/api/materialreturn/worksheet-issued', { worksheet_id }),
  // The id picks the path: 7 posts to `/api/materialreturn/7`, while null, undefined, 0 or an
  // empty string posts to `/api/materialreturn`. The voucher is the whole body either way, so an
  // id that is wrongly empty goes out as a save without an id.
  erpMrSave: (id: Id | null | undefined, voucher: object) =>
    post(id ? materialReturn(id) : '/api/materialreturn', voucher),
  // This is a POST to a path ending in `/delete`, not an HTTP DELETE, and the password goes in its
  // body. Id 7 gives `/api/materialreturn/7/delete`.
  erpMrDelete: (id: Id, delete_password?: string) =>
    post(`${materialReturn(id)}/delete`, { delete_password }),

  // The check is a request of its own and is not tied to a voucher: the cancel and delete methods
  // above send their password themselves and do not call this first.
  erpVerifyEditPassword: (password: string) => post('/api/ledger/verify-password', { password }),
};
