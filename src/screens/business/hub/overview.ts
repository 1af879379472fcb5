/** What the hub and the account tab's menu read from the portal. */
import { wl } from '@/net/portal';
import { asFlag, asList, asNumber, asRecord, asText, type Fields } from '@/net/reading';
import { useLoad } from '@/ui/data/useLoad';

import type { PortalDoc } from '../documents/documents';
import { TINT } from '../kit/tints';

/**
 * `owed` is null when the reply has no outstanding figures or marks the role as limited. Callers
 * rely on this to tell "may not see" from "owes nothing", which is an object with zeros. Orders
 * and memo are the lengths of the lists in the reply.
 */
function readOverview(response: Fields) {
  const profile = asRecord(response.profile);
  const { total, overdue, symbol } = asRecord(response.outstanding);
  const seesAccounts = !!response.outstanding && !asFlag(response.role_limited);
  return {
    contactName: asText(profile.name),
    ledgerName: asText(asRecord(profile.ledger).name),
    symbol: asText(symbol),
    owed: seesAccounts ? { total: asNumber(total), overdue: asNumber(overdue) } : null,
    orders: asList(response.orders).length,
    memo: asList(response.memo).length,
  };
}
export type Overview = ReturnType<typeof readOverview>;

/** The dashboard's headline figures; null while they load and after a failure. */
export function useOverview() {
  const { data, error, reload } = useLoad(
    () => wl('dashboard'),
    [],
    (response) => (response.success === true ? readOverview(response) : null),
  );
  // After an error the result is null even if `data` still holds something, so no outdated figures
  // are shown.
  return [error === null ? (data ?? null) : null, reload] as const;
}

/**
 * Compares the exact status text; returns stay in.
 */
export const withoutCancelled = (documents: readonly PortalDoc[]) =>
  documents.filter(({ status }) => status !== 'Cancelled');

const RECENT_COUNT = 6;

/** The latest invoices and purchase orders, mixed; `page` is the key of the screen that lists one. */
export function recentDocuments(invoices: readonly PortalDoc[], orders: readonly PortalDoc[]) {
  // Newest first: if `a` is older, the result is 1 - 0 = 1 and `a` goes after `b`. Equal dates
  // give 0, and as the sort is stable, invoices then stay ahead of purchase orders. The spread
  // makes a new array, so sorting doesn't reorder the caller's lists.
  return [
    ...invoices.map((invoice) => ({
      ...invoice,
      name: invoice.status === 'Return' ? 'Return' : 'Invoice',
      page: 'orders',
    })),
    ...orders.map((order) => ({ ...order, name: 'Purchase order', page: 'purchase_orders' })),
  ]
    .sort((a, b) => Number(a.date < b.date) - Number(a.date > b.date))
    .slice(0, RECENT_COUNT);
}

const DOCUMENT_TINTS = new Map([
  ['Open', TINT.amber],
  ['Completed', TINT.green],
  ['Invoice', TINT.green],
  ['Return', TINT.amber],
  ['Rejected', TINT.red],
  ['Cancelled', TINT.slate],
]);

/**
 * A status that isn't in the map gets blue, so a new one needs no entry to be shown.
 */
export const documentTint = (status: string) => DOCUMENT_TINTS.get(status) ?? TINT.blue;
