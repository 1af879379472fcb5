/** The kinds of request, and the body that each one sends. */
import { asNumber } from '@/net/reading';

import type { PickedPiece } from './purchasedPieces';

/** `type` is also the key of the portal feature. */
export const REQUEST_KINDS = [
  {
    key: 'custom',
    type: 'custom_order',
    label: 'Custom order',
    icon: 'color-wand-outline',
    description: 'A new piece made to your brief',
  },
  {
    key: 'reorder',
    type: 'reorder',
    label: 'Re-order',
    icon: 'repeat-outline',
    description: 'Repeat an earlier order',
  },
  {
    key: 'repair',
    type: 'repair',
    label: 'Repair',
    icon: 'build-outline',
    description: 'Fix or resize a piece',
  },
  {
    key: 'return',
    type: 'return',
    label: 'Return',
    icon: 'return-down-back-outline',
    description: 'Send a piece back',
  },
] as const;
/**
 * The union of the entries above, so adding a kind there also widens the `type` that `requestBody`
 * accepts.
 */
export type RequestKind = (typeof REQUEST_KINDS)[number];

/**
 * Value and label are the same text, so rewording an option also changes what is sent.
 */
const options = (...labels: string[]) => labels.map((label) => [label, label] as const);

export const METAL_OPTIONS = options(
  '18K Yellow gold',
  '18K White gold',
  '18K Rose gold',
  '14K Yellow gold',
  '14K White gold',
  '22K Yellow gold',
  'Platinum 950',
  'Silver 925',
);
export const REPAIR_TYPES = options(
  'Resize',
  'Stone missing / loose',
  'Polish & clean',
  'Rhodium / re-plating',
  'Clasp / chain repair',
  'Prong / setting repair',
  'Other',
);
export const RETURN_REASONS = options(
  'Wrong size',
  'Quality issue',
  'Not as ordered',
  'Damaged in transit',
  'Customer changed mind',
  'Other',
);

/**
 * These names become keys of the body as they are, so renaming one changes what the server
 * receives.
 */
export type FieldName =
  | 'design'
  | 'metal'
  | 'size'
  | 'qty'
  | 'stones'
  | 'budget'
  | 'needed_by'
  | 'order'
  | 'item'
  | 'invoice_no'
  | 'repair_type'
  | 'return_type'
  | 'reason'
  | 'note';

/** Fields that were never edited are absent, and aren't sent. */
export type RequestFields = Partial<Record<FieldName, string>>;

/**
 * Pieces from A1, A1 and A2 give `A1, A2`. Pieces without a number are skipped, and no pieces give
 * an empty string.
 */
export const invoiceNumbers = (pieces: readonly PickedPiece[]) =>
  [...new Set(pieces.map(({ invoice_no }) => invoice_no).filter(Boolean))].join(', ');

/**
 * The invoice number goes into the name, which keeps the same design from two invoices
 * distinguishable. A `stock_id` of 0 is left out altogether.
 */
function pieceItem({ design, code: itemCode, invoice_no, qty, stock_id }: PickedPiece) {
  const code = design || itemCode;
  return {
    code,
    name: invoice_no ? `${code} (invoice ${invoice_no})` : code,
    qty: qty || 1,
    ...(stock_id ? { stock_id } : null),
  };
}

/** The body to post, without its attachments. */
export function requestBody(
  type: RequestKind['type'],
  fields: RequestFields,
  pieces: readonly PickedPiece[],
) {
  const { order, qty, item } = fields;
  const items: object[] = pieces.map(pieceItem);
  // Order 88 with the quantity 3 becomes `{ code: 'PO 88', qty: 3 }`; a missing quantity gives 1.
  if (order) items.push({ code: `PO ${order}`, qty: asNumber(qty) || 1 });
  if (item) items.push({ code: item });
  const isAboutInvoice = type === 'repair' || type === 'return';
  // A typed number wins over the picked pieces, and an emptied field counts as not typed.
  const invoice_no = isAboutInvoice && !fields.invoice_no && invoiceNumbers(pieces);
  // `items` and the derived number have to come after `fields`: a cleared field is still in there
  // as an empty string, which the number replaces. When there is none to derive, nothing is added.
  return { type, ...fields, items, ...(invoice_no ? { invoice_no } : null) };
}

/** The alert for a request that names no piece; null when it can be sent. */
export function missingPieces({ type, items }: ReturnType<typeof requestBody>) {
  // Looks at the finished items, so a ticked piece, a chosen order and a typed code all count.
  if (items.length || type === 'custom_order') return null;
  // Title, then message, in the order that `submit` hands them to `showAlert`.
  return type === 'reorder'
    ? (['Pick the pieces', 'Pick the pieces to re-order, or choose an order to repeat.'] as const)
    : (['Pick the piece', 'Pick the piece (or type its code).'] as const);
}
