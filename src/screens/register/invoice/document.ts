/** A printable register document, with amounts that the server has formatted. */
import { asList, asNumber, asRecord, asText, texts } from '@/net/reading';
import { fixText } from '@/screens/staffPieces';

/**
 * The keys decide which labels are read from the server, and the values are the fallbacks. A
 * caption used by the sheet or the page must have its key here, or the type of `labels` will not
 * contain it.
 */
const CAPTIONS = {
  spettabile: 'Spett.le',
  destinazione: 'Destinazione',
  payment: 'PAYMENT',
  our_bank: 'OUR BANK',
  customers_bank: "CUSTOMER'S BANK",
  description: 'DESCRIPTION',
  weight: 'WEIGHT',
  unit_price: 'U/PRICE',
  amount: 'AMOUNT',
  total_items: 'Total items no.',
  total_net_weight: 'Total net weight',
  transport: 'Transport',
  proceeds: 'Proceeds',
  general: 'General',
  total_document: 'Total Document',
  due_date: 'Due Date',
  origin: 'ORIGIN OF THE GOODS',
  materials_report: 'Materials report',
};

/**
 * Stands in wherever the document's own title is empty, in the summary and on the printed page.
 */
export const DEFAULT_TITLE = 'PROFORMA INVOICE';
/** The charges on top of the lines. */
export const CHARGES = ['transport', 'proceeds', 'general'] as const;

/**
 * Walks the known captions, so extra labels from the server are ignored and empty ones fall back:
 * { payment: '', weight: 'PESO' } gives 'PAYMENT' and 'PESO'. The cast restores the key names that
 * Object.fromEntries loses.
 */
function readLabels(value: unknown) {
  const sent = asRecord(value);
  const entries = Object.entries(CAPTIONS).map(([key, fixed]) => [key, asText(sent[key]) || fixed]);
  return Object.fromEntries(entries) as typeof CAPTIONS;
}

/**
 * `display_lines` is a list even when the server sends none, so callers can map it or test its
 * length directly.
 */
const readParty = (value: unknown) => ({
  ...texts(value, 'nome'),
  display_lines: asList(asRecord(value).display_lines, asText<string>),
});

/**
 * Ids become text here, so 7 is looked up in the extras as '7'. The quantity prefers its display
 * text, then the number, then 1: a line with qty 0 and no display text ends up as '1'.
 */
function readLine(value: unknown) {
  const line = asRecord(value);
  return {
    ...texts(line, 'n', 'oggetto_id', 'description', 'iva_cod'),
    ...texts(line, 'weight_unit', 'weight_display', 'unit_price_display', 'amount_display'),
    weight: asNumber(line.weight),
    sconto_perc: asNumber(line.sconto_perc),
    iva_perc: asNumber(line.iva_perc),
    qty_display: asText(line.qty_display) || String(asNumber(line.qty) || 1),
  };
}

/**
 * The charges are read twice: as numbers, to tell whether they are zero, and as display texts, to
 * be printed. The grand total falls back to total_document_display, so a document that sends just
 * that with '9.00' still prints its total.
 */
function readTotals(value: unknown) {
  const totals = asRecord(value);
  return {
    ...texts(totals, 'total_items_display', 'line_count', 'total_net_weight_display'),
    ...texts(totals, 'transport_display', 'proceeds_display', 'general_display'),
    ...texts(totals, 'amount_display', 'iva_display', 'advances_display', 'due_date_display'),
    transport: asNumber(totals.transport),
    proceeds: asNumber(totals.proceeds),
    general: asNumber(totals.general),
    ivato_display: asText(totals.ivato_display) || asText(totals.total_document_display),
  };
}

/**
 * Takes the raw response and passes it through the readers, so the views need no checks for
 * missing nested objects. An empty object gives a document with empty texts and lists, the
 * fallback captions and '€'.
 */
export function readRegisterDocument(value: unknown) {
  const doc = asRecord(value);
  return {
    ...texts(doc, 'document_title', 'currency_label', 'note', 'footer', 'print_url'),
    ...texts(doc, 'payment', 'our_bank', 'customer_bank', 'origin_of_goods'),
    labels: readLabels(doc.labels),
    simbolo: asText(doc.simbolo) || '€',
    azienda: {
      ...texts(doc.azienda, 'logo_url', 'brand', 'name', 'legal_name', 'address_full'),
      ...texts(doc.azienda, 'email', 'phone', 'phone_display', 'piva_display', 'footer_line'),
    },
    meta: texts(doc.meta, 'number', 'number_full', 'date_display'),
    spettabile: readParty(doc.spettabile),
    destinazione: readParty(doc.destinazione),
    lines: asList(doc.lines, readLine),
    totals: readTotals(doc.totals),
    iva_breakdown: asList(doc.iva_breakdown, (row) =>
      texts(row, 'text', 'codice', 'descrizione', 'imponibile_display', 'iva_display'),
    ),
    /** The texts of the rows that have a quantity. */
    materials_report: asList(asRecord(doc.materials_report).lines, asRecord)
      .filter((row) => asNumber(row.quantita) !== 0)
      .map((row) => asText(row.text)),
  };
}

/**
 * Derived from the reader, so a field added or removed there changes the type for the sheet, the
 * page and the delivery alike.
 */
export type RegisterDocument = ReturnType<typeof readRegisterDocument>;
export type DocumentLine = RegisterDocument['lines'][number];

export interface RegisterLineExtras {
  /** A small photo as a data URI; preferred to `foto_url`. */
  foto_data?: string;
  /**
   * The photo's resolved address, used when there is no `foto_data`.
   */
  foto_url?: string;
  /**
   * Printed on the PDF page under the description; the on-screen sheet does not show it.
   */
  barcode?: string;
  /**
   * Appended to the line's description on the PDF page.
   */
  materiali_str?: string;
}
/** By the line's `oggetto_id`. */
export type ExtrasByItem = Readonly<Record<string, RegisterLineExtras | undefined>>;

/** The name of the PDF, the share sheet's title and the mail's subject. */
export const documentName = ({ document_title, meta }: RegisterDocument) =>
  `${document_title || 'Invoice'} ${meta.number_full}`.trim();

/** A short message for WhatsApp and mail. */
export function hvInvoiceSummary(doc: RegisterDocument): string {
  const { meta, totals, spettabile } = doc;
  // The formatted count is preferred to the plain line count. The items and total rows below carry
  // fixed words, so they survive the filter even when their values are empty; the recipient, date
  // and footer rows disappear.
  const items = totals.total_items_display || totals.line_count;
  return [
    `${fixText(doc.document_title) || DEFAULT_TITLE} ${meta.number_full || meta.number}`,
    spettabile.nome && `To: ${fixText(spettabile.nome)}`,
    meta.date_display && `Date: ${meta.date_display}`,
    `Items: ${items}  ·  Net weight: ${totals.total_net_weight_display} g`,
    `Total: ${doc.simbolo} ${totals.ivato_display}`,
    fixText(doc.azienda.footer_line),
  ]
    .filter(Boolean)
    .join('\n');
}
