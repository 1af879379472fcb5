/** A customer as staff see them, and the pieces picked for them. */
import { get, post, posts, searches } from './requests';
import { path } from '../path';
import type { Id } from '../reading';

/**
 * The entries in the tables have fixed paths; the methods below them put the customer's id into
 * the path.
 */
export const customers = {
  ...searches({
    erpC360Search: '/api/erpapp/customer360/search',
    erpForYouStock: '/api/erpapp/foryou/stock',
  }),
  ...posts({ erpForYouSend: '/api/erpapp/foryou/send' }),

  erpC360: (id: Id) => get(path`/api/erpapp/customer360/${id}`),
  // `target` is fixed to 'app', so callers choose only the customer.
  erpC360ViewAs: (id: Id) => post(path`/api/erpapp/customer360/${id}/view-as`, { target: 'app' }),
  erpC360Note: (id: Id, note: string) => post(path`/api/erpapp/customer360/${id}/notes`, { note }),
  erpForYouLedger: (id: Id) => get(path`/api/erpapp/foryou/ledger/${id}`),
  // Found under `customers/`, not `customer360/` like the methods above.
  erpCustomerStatus: (id: Id) => get(path`/api/erpapp/customers/${id}/status`),
};
