/** The storefront server's relay to the ERP, for builds that have `ERP_VIA_EXPRESS` off. */
import { encodeComponent } from '@/lib/uri';

import { get, post, remove, req } from './core';
import { methodsOf } from '../endpoints';
import { aiQuestion } from '../erp/assistant';
import { REPORT_PATHS } from '../erp/reportPaths';
import { path, qs, type Query } from '../path';
import type { Id } from '../reading';
import { idempotencyHeader } from '../request';

/**
 * Reads that take no arguments. The keys become method names of the client and the values are the
 * endpoints.
 */
const READS = {
  erpDashboard: '/erp/dashboard',
  erpOrders: '/erp/orders',
  erpPurchaseOrders: '/erp/purchase-orders',
  erpRunning: '/erp/running-process',
  erpNotifications: '/erp/notifications',
  erpAlerts: '/erp/alerts',
  erpAnnouncements: '/erp/announcements',
  erpMemoAgeing: '/erp/memo-ageing',
  erpMetalStatementOptions: '/erp/metal-statement-options',
  erpLedgerStatementOptions: '/erp/ledger-statement-options',
  erpJewelryReportOptions: '/erp/jewelry-report-options',
  erpWipOptions: '/erp/wip-options',
  erpScreensConfig: '/erp/screens-config',
};

/**
 * The keys matter in both builds: staff.ts takes the names from here even when the ERP client
 * serves the calls. A method added here therefore needs a counterpart of the same name there, or
 * StaffMethods doesn't compile.
 */
export const relay = {
  ...methodsOf(REPORT_PATHS, (report) => (filters?: Query) => get(`/erp/${report}${qs(filters)}`)),
  ...methodsOf(READS, (endpoint) => () => get(endpoint)),

  erpAnnounce: (announcement: object) => post('/erp/announcement', announcement),
  erpAnnouncementDelete: (id: Id) => remove(path`/erp/announcement/${id}`),
  // The memo is encoded by hand because it is placed into the query without `qs`.
  erpMemoItems: (memo: Id) => get(`/erp/memo-items?memo=${encodeComponent(memo)}`),
  erpExhibitionProducts: (q?: string) => get(`/erp/exhibition/products${qs({ q })}`),
  erpExhibitionCustomers: (q?: string) => get(`/erp/exhibition/customers${qs({ q })}`),
  erpCreateExhibitionCustomer: (customer: object) => post('/erp/exhibition/customers', customer),
  // Uses `req` directly in order to add a header. With a key such as 'op-1' the request carries it
  // as its idempotency key; without one the header is absent.
  erpExhibitionGenerate: (body: object, key?: string) =>
    req('/erp/exhibition/generate', {
      method: 'POST',
      auth: true,
      body,
      extraHeaders: idempotencyHeader(key),
    }),
  // aiQuestion turns the arguments into the body, so that ('Rings?') sends the message "Rings?"
  // with an empty history.
  erpAi: (...question: Parameters<typeof aiQuestion>) => post('/erp/ai', aiQuestion(...question)),
};
