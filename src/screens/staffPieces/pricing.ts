/** The counter's price rules. */
import { asNumber, asText, type Id } from '@/net/reading';
import { groupNumber, roundTo } from '@/theme/money';

export const TAX_PERCENT = 3;

/** Rounds a price up to the next hundred. Zero and negatives stay; a non-number becomes 0. */
export function r100(value: unknown): number {
  const price = Number(asText(value));
  if (!Number.isFinite(price)) return 0;
  // Six decimals first, or a computed 1200.0000000002 would cost a hundred more.
  return price > 0 ? Math.max(1, Math.ceil(roundTo(price, 6) / 100)) * 100 : price;
}

/** A unit price less a discount in percent. */
export function net(price: unknown, discount?: unknown): number {
  const amount = asNumber(price);
  const percent = asNumber(discount);
  return percent ? roundTo(amount - (amount * percent) / 100, 2) : amount;
}

interface LineValues {
  copies?: number;
  /** In percent. */
  discount?: number;
  remarks?: string;
}
/** By piece id. They outlive a piece's removal from the selection. */
export type Lines = Readonly<Record<Id, LineValues | undefined>>;

export const copiesOf = (piece: { id: Id }, lines: Lines) =>
  Math.max(1, asNumber(lines[piece.id]?.copies));

interface Totals {
  netTotal: number;
  subTotal: number;
  discountTotal: number;
  tax: number;
  grandTotal: number;
}

export function totalsOf(pieces: readonly { id: Id; price: number }[], lines: Lines): Totals {
  let netTotal = 0;
  let subTotal = 0;
  for (const piece of pieces) {
    const copies = copiesOf(piece, lines);
    netTotal += net(piece.price, lines[piece.id]?.discount) * copies;
    subTotal += piece.price * copies;
  }
  const tax = roundTo((netTotal * TAX_PERCENT) / 100, 2);
  const discountTotal = roundTo(subTotal - netTotal, 2);
  return { netTotal, subTotal, discountTotal, tax, grandTotal: roundTo(netTotal + tax, 2) };
}

/** "€ 1,234.50" */
export const registerAmount = (amount: unknown, symbol = '€') =>
  `${symbol} ${groupNumber(amount, { decimals: 2, fixed: true })}`;
