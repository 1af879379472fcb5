/** What a customer has bought, as the account, report and request screens read it. */
import { docPdfUrl } from '@/net/portal';
import {
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstFilled,
  firstText,
  type Fields,
  type Id,
} from '@/net/reading';
import { useNav } from '@/ui/navigation/nav';

/**
 * `PurchasedItem` is derived from this return value, so a field added here appears in the type
 * too.
 */
function readPurchasedItem(value: unknown) {
  const item = asRecord(value);
  return {
    stock_id: asId(item.stock_id),
    image: asText(item.image),
    design: asText(item.design),
    code: asText(item.code),
    category: asText(item.category),
    karat: asText(item.karat),
    pcs: asNumber(item.pcs),
    /** The portal calls it `qty`. */
    weight: asNumber(item.qty),
    amount: asNumber(item.amount),
  };
}
export type PurchasedItem = ReturnType<typeof readPurchasedItem>;

/**
 * Gives reports and the document list one shape, so screens needn't know which of them an invoice
 * came from.
 */
export function readInvoice(value: unknown) {
  const invoice = asRecord(value);
  const { id, no, date, amount, items } = invoice;
  return {
    id: asText(id),
    no: asText(no),
    date: asText(date),
    /** Reports send `type` and `pcs`; the document list sends `status` and `qty`. */
    type: firstText(invoice, 'type', 'status'),
    pcs: asNumber(firstFilled(invoice, 'pcs', 'qty')),
    amount: asNumber(amount),
    items: asList(items, readPurchasedItem),
  };
}
export type Invoice = ReturnType<typeof readInvoice>;

/**
 * Takes a record that has already been read: destructuring null or undefined would throw, whereas
 * the readers above pass their input through `asRecord`. A `per` that is missing or 0 becomes 20,
 * so the page size is never 0.
 */
export function readPurchasePage({ total, per, categories, invoices }: Fields) {
  return {
    total: asNumber(total),
    per: asNumber(per) || 20,
    categories: asList(categories, (value) => {
      const { id, name } = asRecord(value);
      // An empty id means all categories.
      return asText(id) ? { id: asText(id), name: asText(name) } : null;
    }),
    invoices: asList(invoices, readInvoice),
  };
}
export type BizPurchasePage = ReturnType<typeof readPurchasePage>;

/** Totals by category, metal or design. */
export const readTotals = (list: unknown) =>
  asList(list, (value) => {
    // Totals by design may carry no `name`, so `design` stands in: { design: 'R12', pcs: 3,
    // amount: 900 } is named 'R12'.
    const { name, design, category, pcs, amount } = asRecord(value);
    return {
      name: asText(name) || asText(design),
      category: asText(category),
      pcs: asNumber(pcs),
      amount: asNumber(amount),
    };
  });
type Total = ReturnType<typeof readTotals>[number];

/**
 * Rows for `Bars`. The amount sets the length and the pieces are only text: the total above
 * becomes 'R12', 900, '3 pcs'.
 */
export const totalBars = (totals: readonly Total[]) =>
  totals.map(({ name, amount, pcs }) => ({ label: name, value: amount, sub: `${pcs} pcs` }));

/**
 * A hook, so call it while rendering; the function it returns is for press handlers. Without a
 * `nav` that function does nothing.
 */
export function useOpenInvoice() {
  const nav = useNav();
  return (id: Id, title: string) =>
    nav?.navigate('PdfViewer', { url: docPdfUrl('sales', id), title });
}
