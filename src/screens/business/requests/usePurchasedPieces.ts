/*
 * Merges two loads into one list of invoices: the latest ones, and a second load that waits until
 * typing pauses and runs just when the first is marked as having more.
 */
import { useDebouncedValue } from '@/ui/data/useDebouncedValue';
import { useLoad } from '@/ui/data/useLoad';

import { loadInvoices } from './purchasedPieces';

const SEARCH_DELAY_MS = 350;

/** The latest invoices, and the older ones that the search finds at the server. */
export function usePurchasedPieces(search: string) {
  const latest = useLoad(loadInvoices, []);
  const term = useDebouncedValue(search.trim(), SEARCH_DELAY_MS);
  const isCut = latest.data?.hasMore === true;
  const older = useLoad(() => loadInvoices(term), [term], undefined, {
    enabled: isCut && term !== '',
  });
  const known = latest.data?.invoices ?? [];
  // Drops invoices that the latest list already holds; they would appear twice and repeat their
  // pieces' keys, which start with the invoice id.
  const found = older.data?.invoices.filter(
    ({ id }) => !known.some((invoice) => invoice.id === id),
  );
  return {
    invoices: latest.data && [...known, ...(found ?? [])],
    /** The server may still find more. */
    searching: isCut && search.trim() !== '' && (search.trim() !== term || older.loading),
    hasMore: older.data ? older.data.hasMore : isCut,
    error: latest.error ?? older.error,
    reload: latest.error === null ? older.reload : latest.reload,
  };
}
