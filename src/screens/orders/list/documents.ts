/** The documents that were raised for the customer at the exhibition counter. */
import { asId, asNumber, asRecord, firstText } from '@/net/reading';
import { groupNumber } from '@/theme/money';
import type { IconName } from '@/ui/Icon';

import { STAGE_STYLES, type StatusStyle } from '../status';

/**
 * Derived from the parser, so a field added there appears here too; `NonNullable` removes the
 * result for a record without an id.
 */
export type CounterDocument = NonNullable<ReturnType<typeof readDocument>>;

/**
 * The comparison is exact: "PO" or a missing type gets the general icon.
 */
function iconOf(type: unknown): IconName {
  if (type === 'po') return 'document-text-outline';
  return type === 'proforma' ? 'receipt-outline' : 'reader-outline';
}

/**
 * A missing status becomes "draft", which `statusColor` paints in the accent colour. A missing
 * currency stays empty, which `documentAmount` takes as the store's own.
 */
export function readDocument(value: unknown) {
  const doc = asRecord(value);
  const id = asId(doc.id);
  if (id === null) return null;
  return {
    id,
    icon: iconOf(doc.doc_type),
    number: firstText(doc, 'doc_number'),
    typeLabel: firstText(doc, 'type_label'),
    customer: firstText(doc, 'customer_name') || '—',
    currency: firstText(doc, 'currency'),
    total: asNumber(doc.grand_total),
    status: firstText(doc, 'status') || 'draft',
  };
}

/** Rupees are converted to the display currency if they are the store's base currency. */
export function documentAmount(
  { currency, total }: Pick<CounterDocument, 'currency' | 'total'>,
  baseCurrency: string,
  money: (amount: number) => string,
): string {
  // In a store based in USD, a rupee document of 183000 stays in rupees as "₹1,83,000", and one in
  // USD reads "USD1,83,000".
  const isRupees = currency.toUpperCase() === 'INR';
  if (!currency || (isRupees && baseCurrency.toUpperCase() === 'INR')) return money(total);
  return (isRupees ? '₹' : currency) + groupNumber(total, { indian: true });
}

/**
 * The first match wins, so "processing shipment" gets the hourglass and not the car.
 * `STAGE_STYLES` is shared, so changes are made on a copy.
 */
export function statusColor(status: string, accent: string): StatusStyle {
  const text = status.toLowerCase();
  if (/deliver/.test(text)) return STAGE_STYLES[4];
  if (/process/.test(text)) return { ...STAGE_STYLES[2], icon: 'hourglass-outline' };
  if (/transit|ship/.test(text)) return STAGE_STYLES[3];
  if (/cancel/.test(text)) return STAGE_STYLES[-1];
  return { ...STAGE_STYLES[0], fg: accent };
}
