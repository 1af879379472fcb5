/*
 * Shortens numbers and rupee amounts for the charts. Money is converted first and formatted by its
 * absolute size, with the sign put before the symbol.
 */
import { asNumber } from '@/net/reading';
import { convFromINR, getActiveCurrency, type ErpCurrency } from '@/theme/erpCurrency';
import { fixedNumber } from '@/theme/money';

export type Formatter = (value: number) => string;

/**
 * Drops the decimals only if all are zero: "2.00" becomes "2", but "1.50" stays.
 */
const trimmed = (value: number, places: number) => fixedNumber(value, places).replace(/\.0+$/, '');

/**
 * Expects no negative size; below a million `shortNum` takes over.
 */
function shortAmount(size: number) {
  if (size >= 1e9) return `${trimmed(size / 1e9, 2)}B`;
  if (size >= 1e6) return `${trimmed(size / 1e6, 2)}M`;
  return shortNum(size);
}

/** A rupee amount in the ERP currency: "₹1.23M". */
export function shortMoney(
  amount: unknown,
  currency: Partial<ErpCurrency> | null = getActiveCurrency(),
): string {
  // -1500 rupees, shown in rupees, become "-", "₹" and "1.5k".
  const value = convFromINR(amount, currency);
  return (value < 0 ? '-' : '') + (currency?.symbol ?? '') + shortAmount(Math.abs(value));
}

/** "1.5k" or "2M". Negative numbers are never abbreviated. */
export function shortNum(number: unknown): string {
  const value = asNumber(number);
  if (value >= 1e6) return `${trimmed(value / 1e6, 1)}M`;
  if (value >= 1000) return `${trimmed(value / 1000, 1)}k`;
  return String(Math.round(value));
}

export const formatterFor = (money: boolean): Formatter => (money ? shortMoney : shortNum);
