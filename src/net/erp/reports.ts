/** Reports, dashboards and the URLs of report files. */
import { erpUrl } from './core';
import { REPORT_PATHS } from './reportPaths';
import { fileUrls, get, queries, reads } from './requests';
import { methodsOf } from '../endpoints';
import { qs, type Query } from '../path';
import { asText, type Id } from '../reading';

/**
 * The entries of `REPORT_PATHS` are relative to `/api/erpapp/`, unlike the full paths in the
 * tables below. Each becomes a GET that takes an optional query.
 */
export const reports = {
  ...methodsOf(REPORT_PATHS, (report) => (query?: Query) => get(`/api/erpapp/${report}`, query)),
  ...queries({
    erpMemoConversion: '/api/erpapp/rpt/memo-conversion/data',
    erpAgedLiquidation: '/api/erpapp/rpt/aged-liquidation/data',
    erpRepairAftersales: '/api/erpapp/rpt/repair-aftersales/data',
    erpRegOptions: '/api/erpapp/rpt/register/options',
    erpRegData: '/api/erpapp/rpt/register/data',
    erpRegInvoice: '/api/erpapp/rpt/register/invoice',
    erpConsignmentOptions: '/api/erpapp/rpt/consignment/options',
    erpConsignmentReport: '/api/erpapp/rpt/consignment/report',
    erpLossData: '/api/erpapp/rpt/loss-report/data',
    erpLossMetalHistory: '/api/erpapp/rpt/loss-report/metal-history',
    erpJsrSearch: '/api/erpapp/rpt/jsr/search',
    erpJsrData: '/api/erpapp/rpt/jsr/data',
    erpJsrSummary: '/api/erpapp/rpt/jsr/summary',
    erpJsrItem: '/api/erpapp/rpt/jsr/item',
    erpOfrData: '/api/erpapp/rpt/order-followup/data',
    erpOfrExport: '/api/erpapp/rpt/order-followup/export',
    erpProcessLossRpt: '/api/erpapp/rpt/process-loss/data',
    erpMemoAgeing: '/api/erpapp/memo-ageing',
    erpDashCategory: '/api/erpapp/dashboard/category-breakdown',
    erpPurchaseOrders: '/api/erpapp/purchase-orders',
  }),
  ...reads({
    erpLedgerStatementOptions: '/api/erpapp/ledger-statement-options',
    erpLossOptions: '/api/erpapp/rpt/loss-report/options',
    erpMetalStatementOptions: '/api/erpapp/metal-statement-options',
    erpJsrOptions: '/api/erpapp/rpt/jsr/options',
    erpJewelryReportOptions: '/api/erpapp/jewelry-report-options',
    erpWipOptions: '/api/erpapp/wip-options',
    erpProcessLossOptions: '/api/erpapp/rpt/process-loss/options',
    erpAlerts: '/api/erpapp/alerts',
    erpDashboard: '/api/erpapp/dashboard',
    erpOrders: '/api/erpapp/orders',
    erpRunning: '/api/erpapp/running-process',
  }),

  // This method and the ones after it take plain values and name the query field themselves, so
  // callers needn't know whether the server expects `memo`, `id` or `style`. The value travels in
  // the query, where `qs` encodes it, and not in the path.
  erpMemoConversionLines: (memo: Id) => get('/api/erpapp/rpt/memo-conversion/lines', { memo }),
  erpAgedLiquidationItem: (id: Id) => get('/api/erpapp/rpt/aged-liquidation/item', { id }),
  erpRepairAftersalesStyle: (style: Id) =>
    get('/api/erpapp/rpt/repair-aftersales/style', { style }),
  // Without a search text `q` is '', which `qs` leaves out, so only the type is sent.
  erpOrderFollowupSearch: (type: string, q = '') =>
    get('/api/erpapp/rpt/order-followup/search', { type, q }),
  erpMemoItems: (memo: Id) => get('/api/erpapp/memo-items', { memo }),

  ...fileUrls({
    erpTrialBalancePdfUrl: '/api/erpapp/trial-balance-pdf',
    erpMemoConversionPdfUrl: '/api/erpapp/rpt/memo-conversion/pdf',
    erpAgedLiquidationPdfUrl: '/api/erpapp/rpt/aged-liquidation/pdf',
    erpRepairAftersalesPdfUrl: '/api/erpapp/rpt/repair-aftersales/pdf',
    erpLedgerStatementPdfUrl: '/api/erpapp/ledger-statement-pdf',
    erpRegCsvUrl: '/api/erpapp/rpt/register/csv',
    erpRegPdfUrl: '/api/erpapp/rpt/register/pdf',
    erpLossPdfUrl: '/api/erpapp/rpt/loss-report/pdf',
    erpLossExcelUrl: '/api/erpapp/rpt/loss-report/excel',
    erpProcessLossPdfUrl: '/api/erpapp/rpt/process-loss/pdf',
  }),
  // There is no query to pass on, so this calls `erpUrl` directly and doesn't use the `fileUrls`
  // table.
  erpMemoAgeingPdfUrl: () => erpUrl('/api/erpapp/rpt/memo-ageing/pdf'),
  // Only the exact text 'excel' selects the spreadsheet. Any other format, including 'Excel',
  // gives the PDF, so the argument itself never becomes part of the path.
  erpConsignmentFileUrl: (format: string, query?: Query) =>
    erpUrl(`/api/erpapp/rpt/consignment/${format === 'excel' ? 'excel' : 'pdf'}${qs(query)}`),
  /** The URL of a loss report row's image. Of a relative reference, only the query counts. */
  erpLossImgUrl(reference: unknown): string {
    // The reference comes from report data and may be of any type, while the steps below need a
    // string.
    const text = asText(reference);
    // An absolute URL is returned unchanged, whatever the case of its scheme.
    if (/^https?:/i.test(text)) return text;
    // The position can be 0 for a reference that is only a query, so the check below compares with
    // 0 and doesn't test for truth.
    const start = text.indexOf('?');
    // The slice keeps the `?`, so it can be joined on directly: 'img.php?id=7' has it at 7 and
    // gives `/api/erpapp/rpt/loss-report/img?id=7`. For 'img.php' the position is -1 and the
    // result is '', meaning there is no image to load.
    return start < 0 ? '' : erpUrl(`/api/erpapp/rpt/loss-report/img${text.slice(start)}`);
  },
};
