/** A quotation, proforma or purchase order that the storefront made from the counter. */
import { shopCurrency } from '@/context/config/configuration';
import type { AppConfig } from '@/context/config/types';
import { asId, asList, asNumber, asRecord, asText } from '@/net/reading';
import { currencySign } from '@/theme/currencySymbols';
import { groupNumber } from '@/theme/money';

export type ExhibitionDocLine = ReturnType<typeof readLine>;

/**
 * A quantity that is missing or 0 becomes 1, and a missing name "Item", so `{}` reads as one
 * "Item" at 0. The total is taken as sent and not worked out from price and quantity.
 */
function readLine(value: unknown) {
  const row = asRecord(value);
  return {
    name: asText(row.name) || 'Item',
    sku: asText(row.sku),
    notes: asText(row.notes),
    qty: asNumber(row.qty) || 1,
    price: asNumber(row.price),
    discount_percent: asNumber(row.discount_percent),
    line_total: asNumber(row.line_total),
  };
}

/** Missing texts are "" and missing amounts 0. Amounts are in the document's own currency. */
export type ExhibitionDocument = ReturnType<typeof readExhibitionDocument>;

/**
 * The shop's currency is filled in at reading time, so a later change of the configuration does
 * not reach a document already read. It can be "" when the shop has none either.
 */
export function readExhibitionDocument(value: unknown) {
  const doc = asRecord(value);
  return {
    id: asId(doc.id),
    doc_type: asText(doc.doc_type),
    doc_number: asText(doc.doc_number),
    type_label: asText(doc.type_label),
    status: asText(doc.status),
    created_at: asText(doc.created_at),
    valid_until: asText(doc.valid_until),
    currency: asText(doc.currency) || shopCurrency(),
    customer_name: asText(doc.customer_name),
    customer_phone: asText(doc.customer_phone),
    customer_email: asText(doc.customer_email),
    items: asList(doc.items, readLine),
    subtotal: asNumber(doc.subtotal),
    discount_amount: asNumber(doc.discount_amount),
    tax_percent: asNumber(doc.tax_percent),
    tax_amount: asNumber(doc.tax_amount),
    shipping_amount: asNumber(doc.shipping_amount),
    grand_total: asNumber(doc.grand_total),
    notes: asText(doc.notes),
  };
}

export interface DocCompany {
  name: string;
  tagline: string;
  address: string;
  phone: string;
  email: string;
  gstin: string;
  accent: string;
}

export const DEFAULT_COMPANY: DocCompany = {
  name: 'Halcyra Vetrano',
  tagline: 'Fine Jewellery',
  address: '',
  phone: '',
  email: '',
  gstin: '',
  accent: '#E07820',
};

/**
 * `||` lets an empty text fall through to the next source, as well as a missing one. The tax
 * number has no second source and ends as "", which makes the printed page leave its line out. The
 * accent comes from the caller, since it depends on the theme.
 */
export const companyOf = ({ app, branding, settings, store }: AppConfig, accent: string) => ({
  name: app.app_name || branding.name || DEFAULT_COMPANY.name,
  tagline: branding.tagline || DEFAULT_COMPANY.tagline,
  address: settings.company_address || store.address,
  phone: settings.company_phone || store.phone,
  email: settings.company_email || store.email,
  gstin: settings.company_gstin ?? '',
  accent,
});

export const titleOf = ({ type_label }: ExhibitionDocument) => type_label || 'Quotation';
export const statusLabel = ({ status }: ExhibitionDocument) => (status || 'draft').toUpperCase();

/** "$ 12,34,567.50": documents have the Indian grouping, whatever their currency. */
export function fmt(amount: number, code: string): string {
  // Rounds to two places before grouping: 99.999 becomes 10000 hundredths, then 100. Halves go
  // upwards, so 0.125 gives 0.13 but -0.125 gives -0.12.
  const rounded = Math.round(amount * 100) / 100;
  const digits = groupNumber(rounded, { decimals: 2, fixed: true, indian: true });
  // Without a code the sign and its space are both left out, giving "5.00".
  return code ? `${currencySign(code)} ${digits}` : digits;
}

/**
 * The first match wins, so the order is part of the rule: "Confirmed, sent" is green, and "cancel
 * pending" is blue because "pending" is tried before "cancel".
 */
const STATUS_COLOURS: [words: RegExp, background: string, text: string][] = [
  [/accept|confirm/i, '#dcfce7', '#166534'],
  [/sent|pending/i, '#dbeafe', '#1d4ed8'],
  [/cancel|reject/i, '#fee2e2', '#991b1b'],
];
const coloursOf = (status: string) => STATUS_COLOURS.find(([words]) => words.test(status));
/**
 * A status that matches no rule, such as "draft" or "", gets the amber pair. Keep this fallback
 * and the one for the text colour in step.
 */
export const statusBg = (status: string) => coloursOf(status)?.[1] ?? '#fef3c7';
export const statusFg = (status: string) => coloursOf(status)?.[2] ?? '#92400e';

/** For WhatsApp, where the asterisks mark bold type, and for e-mail. */
export function docSummaryText(doc: ExhibitionDocument, company = DEFAULT_COMPANY): string {
  // Empty entries are not filtered out, so a missing number or customer leaves a blank line. The
  // company line is wrapped in asterisks, which the e-mail path strips again.
  return [
    `*${company.name}* — ${titleOf(doc)}`,
    doc.doc_number,
    doc.customer_name && `For: ${doc.customer_name}`,
    '',
    ...doc.items.map(
      (line) => `• ${line.name} × ${line.qty} — ${fmt(line.line_total, doc.currency)}`,
    ),
    '',
    `Grand Total: ${fmt(doc.grand_total, doc.currency)}`,
  ].join('\n');
}
