/** The pieces on a customer's invoices, to pick from in a request. */
import { getFromPortal } from '@/net/portal';
import { messageOf } from '@/net/result';
import { Failure } from '@/ui/data/unwrap';

import { readPurchasePage, type Invoice, type PurchasedItem } from '../kit/purchases';

/**
 * An invoice line with its invoice's details copied in, so it can be shown and sent without
 * looking the invoice up again.
 */
export interface PickedPiece extends PurchasedItem {
  /** The invoice and the line's place in it. */
  key: string;
  invoice_id: string;
  invoice_no: string;
  invoice_date: string;
  /**
   * The quantity asked for, not the quantity bought.
   */
  qty: number;
}

const MAX_PAGES = 3;

/** Loads the latest invoices; throws if any of their pages fails. */
export async function loadInvoices(): Promise<Invoice[]> {
  const all: Invoice[] = [];
  for (let page = 1; page <= MAX_PAGES; page++) {
    const response = await getFromPortal(`purchase-items?page=${page}`);
    if (response.success === false) {
      throw new Failure(messageOf(response, 'Could not load your purchased pieces.'));
    }
    const { invoices, per, total } = readPurchasePage(response);
    all.push(...invoices);
    // With 20 per page and 40 in total, page 2 is the last. An empty page ends the loop even if
    // the total promises more.
    if (!invoices.length || page * per >= total) break;
  }
  return all;
}

/**
 * `qty` has to follow `...item`, so that 1 replaces a bought quantity. The position in the key
 * keeps equal designs on one invoice apart, as in `1:0` and `1:1`.
 */
export const piecesOf = (invoices: readonly Invoice[]): PickedPiece[] =>
  invoices.flatMap(({ id, no, date, items }) =>
    items.map((item, index) => ({
      ...item,
      key: `${id}:${index}`,
      invoice_id: id,
      invoice_no: no,
      invoice_date: date,
      qty: 1,
    })),
  );

/**
 * An empty invoice id and a blank search each let every piece through, as any string includes the
 * empty one.
 */
export function filterPieces(pieces: readonly PickedPiece[], invoiceId: string, search: string) {
  const term = search.trim().toLowerCase();
  return pieces.filter(
    ({ invoice_id, invoice_no, design, code, category }) =>
      (!invoiceId || invoice_id === invoiceId) &&
      `${design} ${code} ${category} ${invoice_no}`.toLowerCase().includes(term),
  );
}
