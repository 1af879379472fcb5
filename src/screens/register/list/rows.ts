/*
 * Turns the register's loosely typed list response into rows of display text, with a fallback for
 * fields that are empty or unreadable.
 */
import { slashDate } from '@/lib/dates';
import { asId, asList, asNumber, asRecord, asText, firstFilled, type Fields } from '@/net/reading';
import { registerAmount } from '@/screens/staffPieces';

export const listDate = (date: string) => slashDate(date) || date || '—';

/**
 * Null and '' count as zero, while a value that cannot be read as a number gives a dash, so it is
 * not mistaken for a real 0.
 */
function amountText(value: unknown) {
  const amount = value === null || value === '' ? 0 : asNumber(value, null);
  return amount === null ? '—' : registerAmount(amount);
}

/**
 * Without a usable id there is no row, since the list keys and the invoice screen depend on it.
 */
function readProformaRow(value: unknown) {
  const row = asRecord(value);
  const id = asId(row.id);
  if (id === null) return null;
  return {
    id,
    customer: asText(row.cliente) || 'Customer',
    number: `${asText(row.anno)}/${asText(row.numero)}`,
    date: listDate(asText(row.data_doc) || asText(row.data)),
    amount: amountText(firstFilled(row, 'ivato', 'totale')),
  };
}

export type RegisterProformaRow = NonNullable<ReturnType<typeof readProformaRow>>;

export function readProformaPage(response: Fields & { more: boolean }) {
  const items = asList(response.data, readProformaRow);
  // A total that reads as 0 falls back to the rows of this page: 20 rows without a total give 20.
  return { items, more: response.more, meta: { total: asNumber(response.total) || items.length } };
}
