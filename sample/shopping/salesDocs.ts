/** The quotations and purchase orders that customers make themselves, in US dollars. */
import { GST_RATE, somePieces } from './orders';
import { DAY, sumOf } from '../book/book';
import { firmOf } from '../data/config';
import type { Customer } from '../data/people';
import { pieceOfId } from '../data/pieces';
import { businessPdf } from '../pdf';
import { shopPrice } from '../records';
import { refuse, text, type Body } from '../router';
import { shopData } from '../state';

type SalesDocType = 'quotation' | 'po';
/**
 * Follows from what createSalesDoc returns, so a field added there is part of the type at once.
 * `status` is inferred as a plain string, which lets the seeds below replace 'pending'.
 */
type SalesDoc = ReturnType<typeof createSalesDoc>;

/**
 * Has the customer's own prices, not those in the request. `unlisted` is for pieces without a list
 * price, which only the house can quote.
 */
export function createSalesDoc(
  type: SalesDocType,
  customer: Customer,
  request: Body,
  serial: number,
  at: number,
  unlisted = 0,
) {
  // If `items` isn't an array it counts as empty, and the check after this loop refuses the
  // document. One unknown piece refuses the whole document, not just its line.
  const items = (Array.isArray(request.items) ? (request.items as Body[]) : []).map((item) => {
    const piece = pieceOfId(text(item.id)) ?? refuse('There is no such piece.', 404);
    const price = shopPrice(piece, customer) ?? unlisted;
    // A missing, zero or unreadable quantity becomes 1: 'abc' gives NaN, which falls back to 1. A
    // negative one such as -3 is raised to 1.
    const qty = Math.max(1, Number(item.qty) || 1);
    const { title: name, code: sku } = piece.design;
    return { product_id: piece.id, name, sku, price, qty, line_total: price * qty };
  });
  if (!items.length) refuse('A document needs at least one piece.');
  const subtotal = sumOf(items, ({ line_total }) => line_total);
  // Rounded once, on the sum and not on each line: a subtotal of 1250 gives 37.5, so the tax is 38
  // and the grand total 1288.
  const tax_amount = Math.round((subtotal * GST_RATE) / 100);
  // In UTC and cut to whole seconds. `doc_date` is the first ten characters of this, so the two
  // can't disagree.
  const created_at = new Date(at).toISOString().slice(0, 19).replace('T', ' ');
  // Both types draw on one series: serial 1 as a quotation gives 880001 and WQ-1041, serial 2 as a
  // purchase order gives 880002 and WPO-1042. The caller has to pass a serial that isn't in use.
  return {
    id: 880_000 + serial,
    type,
    customer_id: customer.id,
    doc_number: `${type === 'po' ? 'WPO' : 'WQ'}-${1040 + serial}`,
    doc_date: created_at.slice(0, 10),
    created_at,
    status: 'pending',
    customer_name: `${customer.firstname} ${customer.lastname}`,
    customer_email: customer.email,
    customer_phone: customer.phone,
    items,
    subtotal,
    tax_percent: GST_RATE,
    tax_amount,
    grand_total: subtotal + tax_amount,
    notes: text(request.notes),
  };
}

const SEEDS = [
  { type: 'quotation', daysAgo: 61, pieces: 1, status: 'cancelled', notes: '' },
  { type: 'quotation', daysAgo: 16, pieces: 3, status: 'approved', notes: 'Ring size 54, please.' },
  { type: 'po', daysAgo: 13, pieces: 2, status: 'confirmed', notes: 'Gift wrapping for both.' },
  { type: 'quotation', daysAgo: 2, pieces: 2, status: 'sent', notes: '' },
] as const;

/** Oldest first. The seeded ones are Thomas's; their ids run from 880001. */
export const salesDocsOf = shopData((shop): SalesDoc[] => {
  // shopData keeps the result for the shop, so an empty list stays the shop's list too.
  const thomas = shop.customerWith('thomas@berg.example');
  if (!thomas) return [];
  return SEEDS.map(({ type, daysAgo, pieces, status, notes }, index) => {
    const request = { items: somePieces(index + 1, pieces), notes };
    const at = shop.now() - daysAgo * DAY;
    // `status` must follow the spread, since createSalesDoc sets 'pending'.
    return { ...createSalesDoc(type, thomas, request, index + 1, at), status };
  });
});

/**
 * With a subtotal of 0 the totals are left out altogether, as a document without any price would
 * otherwise show a total of 0.
 */
export const salesDocPdf = (doc: SalesDoc, ccode?: string) =>
  businessPdf({
    letterhead: firmOf(ccode),
    title: doc.type === 'po' ? 'Purchase Order' : 'Quotation',
    number: doc.doc_number,
    facts: [['Date', doc.doc_date]],
    customer: [doc.customer_name, doc.customer_email, doc.customer_phone],
    lines: doc.items.map(({ sku, name, qty, price }) => ({
      code: sku,
      description: name,
      qty,
      // 0 means that it has none.
      price: price || undefined,
    })),
    totals: doc.subtotal
      ? [
          ['Subtotal', doc.subtotal],
          [`Tax (${doc.tax_percent}%)`, doc.tax_amount],
          ['Total', doc.grand_total],
        ]
      : [],
    currency: firmOf(ccode).currency,
  });
