/*
 * Defines the three document types with their wording, and turns the portal's responses into typed
 * documents and lines. The list is read first; the lines of a single document are read later by
 * `readDocLines`, when its block asks for them. The remaining helpers work on those results: they
 * find and key documents, colour a line's status, describe a document to the chat and pick the
 * requests that belong to a type.
 */
import { counted } from '@/lib/text';
import type { ChatContext } from '@/net/chatContext';
import { asFlag, asList, asNumber, numbers, texts, type Fields } from '@/net/reading';
import type { IconName } from '@/ui/Icon';

import type { EnquiryRow } from '../enquiries/enquiries';
import { dmy } from '../kit/figures';
import { TINT } from '../kit/tints';

/**
 * These values also go into the portal's request paths, so they can't be renamed here alone.
 */
export type DocType = 'sales' | 'qo' | 'po';

/**
 * Whatever is not exactly 'qo' or 'po', including a missing value, counts as 'sales'.
 */
export const readDocType = (value: unknown): DocType =>
  value === 'qo' || value === 'po' ? value : 'sales';

type Wording = Record<'tab' | 'title' | 'count' | 'section' | 'noun' | 'empty', string>;

export const DOC_TYPES: Record<DocType, Wording & { icon: IconName }> = {
  sales: {
    tab: 'Orders',
    title: 'My orders',
    count: 'Invoices',
    section: 'Invoices',
    noun: 'Invoice',
    empty: 'Your invoices from our team will appear here.',
    icon: 'receipt-outline',
  },
  qo: {
    tab: 'Quotations',
    title: 'Quotations',
    count: 'Quotations',
    section: 'Quotations from us',
    noun: 'Quotation',
    empty: 'Your quotations from our team will appear here.',
    icon: 'pricetags-outline',
  },
  po: {
    tab: 'Purchase orders',
    title: 'Purchase orders',
    count: 'POs',
    section: 'Purchase orders',
    noun: 'Purchase order',
    empty: 'Your purchase orders will appear here.',
    icon: 'clipboard-outline',
  },
};

/** Each document carries its type, because the rows stay on screen while another type loads. */
export const readDocuments = (response: Fields, type: DocType) =>
  asList(response.docs, (doc) => ({
    type,
    ...texts(doc, 'id', 'no', 'date', 'due_date', 'status'),
    ...numbers(doc, 'qty', 'lines', 'amount'),
  }));
export type PortalDoc = ReturnType<typeof readDocuments>[number];

/**
 * The type is part of the key, so a quotation and an invoice with the same id stay distinct. The
 * number steps in when the id is empty.
 */
export const docKey = ({ type, id, no }: PortalDoc) => `${type}:${id || no}`;

/** Finds a document by its number, ignoring case, or by its id. */
export const findDocument = (docs: readonly PortalDoc[], wanted: string) =>
  docs.find(({ no }) => no.toLowerCase() === wanted.toLowerCase()) ??
  docs.find(({ id }) => id === wanted);

const readLine = (line: unknown) => ({
  ...texts(line, 'image', 'design', 'code', 'category', 'karat', 'status'),
  ...texts(line, 'invoice_no', 'tracking_no', 'delivered_on'),
  ...numbers(line, 'weight', 'pcs', 'amount'),
});
export type PortalDocLine = ReturnType<typeof readLine>;

/**
 * `header` is null when the response has none, which `DocLines` takes as no facts to show.
 */
export const readDocLines = ({ header, items, truncated }: Fields) => ({
  header: header ? texts(header, 'status', 'courier', 'tracking_no', 'delivered_on') : null,
  lines: asList(items, readLine),
  truncated: asFlag(truncated),
});

/**
 * The match is exact, capitals included: "Ready" is blue, but "ready" gets the slate of an unknown
 * status.
 */
const LINE_TINTS = new Map([
  ['In production', TINT.orange],
  ['Ready', TINT.blue],
  ['Invoiced', TINT.blue],
  ['Dispatched', TINT.orange],
  ['Delivered', TINT.leaf],
]);
export const lineTint = (status: string) => LINE_TINTS.get(status) ?? TINT.slate;

/**
 * For a quotation numbered Q7 the label is "Quotation Q7". The id is held as text in the document,
 * hence the conversion for `ref`.
 */
export const chatTopic = ({ type, id, no, date, lines }: PortalDoc): ChatContext => ({
  kind: 'document',
  screen: 'BizDocs',
  doc_type: type,
  ref: asNumber(id),
  label: `${DOC_TYPES[type].noun} ${no}`,
  code: `${dmy(date)} · ${counted(lines, 'item')}`,
  image: '',
  no_autosend: true,
});

/** Purchase-order requests belong under purchase orders, all others under quotations. */
export const requestsOfType = (requests: readonly EnquiryRow[], type: DocType) =>
  type === 'sales'
    ? []
    : requests.filter(({ kind }) => (kind === 'purchase_order') === (type === 'po'));
