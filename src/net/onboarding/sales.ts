/** Leads and quotations. */
import { ONBOARDING_BASE } from '@/config';

import { businessReads, get, post, queries } from './requests';
import { path, qs } from '../path';
import type { Id } from '../reading';

/**
 * The id is encoded as a single segment, so "A/1" gives "/api/business/quotations/A%2F1" and can't
 * lead to another route.
 */
const quotation = (id: Id) => path`/api/business/quotations/${id}`;
/**
 * These jobs share one URL, and `action` in the body tells them apart, so a body without it
 * wouldn't say what to do.
 */
const scrape = (body: object) => post('/api/scrape-leads', body);

export const sales = {
  ...queries({
    leadsCenter: '/api/business/leads',
    businessProducts: '/api/business/products',
    callLeadsList: '/api/call-leads/list',
    scrapeLeadsList: '/api/scrape-leads',
  }),
  ...businessReads({
    dashboardStats: '/api/shop-quotes/stats',
    siteCmsLeads: '/api/sitecms/leads',
    businessSettings: '/api/business/settings',
  }),

  // Uses the same URL as `leadsCenter`; `source` and `id` in the query narrow it to one lead.
  leadDetail: (business: Id, source: string, id: Id) =>
    get('/api/business/leads', { business, source, id }),
  // A note and a status change go to the same URL and differ in `action`. The lead is named by
  // business, source and id together.
  leadAddNote: (business: Id, source: string, id: Id, note: string) =>
    post('/api/business/leads', { action: 'note', business, source, id, note }),
  leadSetStatus: (business: Id, source: string, id: Id, stage: string) =>
    post('/api/business/leads', { action: 'status', business, source, id, stage }),

  createQuotation: (body: object) => post('/api/business/quotations', body),
  quotationDetail: (business: Id, id: Id) => get(quotation(id), { business }),
  quotationSend: (business: Id, id: Id, to: string) =>
    post(quotation(id), { business, action: 'send', to }),
  quotationSetStatus: (business: Id, id: Id, status: string) =>
    post(quotation(id), { business, action: 'status', status }),
  // Only builds the URL and sends nothing. Business 3 and id 7 give
  // ".../quotations/7/pdf?business=3"; a null or undefined business leaves the query out
  // altogether.
  quotationPdfUrl: (business: Id | null | undefined, id: Id) =>
    `${ONBOARDING_BASE}${quotation(id)}/pdf${qs({ business })}`,

  updateCallLeadStatus: (id: Id, status: string, remark?: string) =>
    post('/api/call-leads/status', { id, status, remark }),
  scrapeCreateJobs: (cities: readonly string[], categories: readonly string[], limit?: number) =>
    scrape({ action: 'create-jobs', source: 'google_places', cities, categories, limit }),
  scrapeRunQueued: () => scrape({ action: 'run-queued' }),
  // Updates one lead at an endpoint of its own and can carry a remark, which `scrapeBulkStatus`
  // can't.
  scrapeLeadUpdate: (id: Id, status: string, remark?: string) =>
    post('/api/scrape-leads/lead', { id, action: 'update', status, remark }),
  scrapePush: (ids: readonly Id[], listName?: string) => scrape({ action: 'push', ids, listName }),
  scrapeBulkStatus: (ids: readonly Id[], status: string) =>
    scrape({ action: 'status', ids, status }),
  // The server gets a list here too, as for the push and status actions, so the one id is wrapped.
  scrapeDeleteLead: (id: Id) => scrape({ action: 'delete', ids: [id] }),
};
