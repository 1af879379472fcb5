/** The storefront's quotations and purchase orders. Amounts are in the store's base currency. */
import {
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstFilled,
  firstText,
  type Id,
} from '@/net/reading';

export type SalesDocType = 'quotation' | 'po';
export const readType = (value: unknown): SalesDocType => (value === 'po' ? 'po' : 'quotation');

export type SalesDoc = ReturnType<typeof readSalesDoc>;
export type SalesDocLine = ReturnType<typeof readLine>;

function readLine(value: unknown) {
  const line = asRecord(value);
  return {
    productId: asId(line.product_id),
    name: asText(line.name),
    sku: firstText(line, 'sku'),
    price: asNumber(line.price),
    qty: asNumber(line.qty) || 1,
    total: asNumber(line.line_total),
  };
}

export function readSalesDoc(value: unknown) {
  const doc = asRecord(value);
  const text = (...fields: string[]) => firstText(doc, ...fields);
  const amount = (field: string) => asNumber(doc[field]);
  const id = asId(doc.id);
  const subtotal = amount('subtotal');
  const discount = amount('discount_amount');
  const tax = amount('tax_amount');
  const shipping = amount('shipping_amount');
  return {
    id,
    number: text('doc_number', 'number', 'quotation_no', 'po_no', 'doc_no') || `#${id ?? ''}`,
    date: text('doc_date', 'created_at', 'date'),
    createdAt: text('created_at', 'doc_date', 'date').slice(0, 16),
    status: text('status') || 'draft',
    customer: {
      name: text('customer_name'),
      contacts: [text('customer_email'), text('customer_phone')].filter(Boolean),
    },
    lines: asList(doc.items, readLine),
    subtotal,
    discount,
    taxPercent: text('tax_percent'),
    tax,
    shipping,
    total:
      asNumber(text('grand_total', 'total', 'amount'), null) ??
      (subtotal ? subtotal - discount + tax + shipping : null),
    notes: text('notes'),
  };
}

/** 0 means that there is no price, also as the sum of pieces without one. */
export const priceText = (price: number, money: (amount: number) => string) =>
  price ? money(price) : 'On request';

/** The colours of a status pill. */
export function sc(status: unknown): { bg: string; fg: string } {
  const text = asText(status).toLowerCase();
  if (/approv|accept|confirm/.test(text)) return { bg: '#dcfce7', fg: '#166534' };
  if (/sent|pending/.test(text)) return { bg: '#dbeafe', fg: '#1d4ed8' };
  if (/reject|cancel/.test(text)) return { bg: '#fee2e2', fg: '#991b1b' };
  return { bg: '#fef3c7', fg: '#92400e' };
}

/** Prefills a request to the showroom. */
export const orderAgainRequest = ({ number, lines }: SalesDoc) => ({
  kind: 'order' as const,
  subject: `Order again — ${number}`,
  body: lines.map(({ name, qty }) => `${name} × ${qty}`).join('\n'),
});

/** A line of a document that is still being built. */
export interface SalesDocItem {
  id: Id;
  name: string;
  code: string;
  price: number;
  qty: number;
}

export interface SalesDocRequest {
  items: readonly SalesDocItem[];
  notes: string;
}

/** Returns null for an item that names no piece. */
export function readItem(value: unknown): SalesDocItem | null {
  const item = asRecord(value);
  const id = asId(item.id);
  if (id === null) return null;
  return {
    id,
    name: asText(item.name),
    code: firstText(item, 'code', 'item_code'),
    price: asNumber(firstFilled(item, 'price', 'pricecode')),
    qty: Math.max(0, asNumber(item.qty)) || 1,
  };
}

/** A formal quotation or purchase order of the firm's ERP, which opens as a PDF. */
export type QuotationRef = NonNullable<ReturnType<typeof readQuotationRef>>;

export function readQuotationRef(value: unknown) {
  const doc = asRecord(value);
  const id = asId(doc.id);
  if (id === null) return null;
  const facts = [asText(doc.status), asText(doc.amount)].filter(Boolean);
  return {
    id,
    kind: asText(doc.doc_kind),
    invno: firstText(doc, 'invno'),
    facts: [asText(doc.created_at).slice(0, 10), ...facts].join(' · '),
  };
}
