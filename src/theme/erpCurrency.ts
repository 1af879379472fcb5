/** Converts and formats ERP amounts, which the server stores in rupees. */
import { fixedNumber, groupNumber } from './money';

export interface ErpCurrency {
  code: string;
  symbol: string;
  /** Rupees for one unit. */
  rate_inr: number;
  /**
   * Used by `pickDefaultCurrency` when no requested default code matches a row.
   */
  is_default: boolean;
}

export const ERP_DEFAULT_CUR: Partial<ErpCurrency> = { code: 'INR', symbol: '₹', rate_inr: 1 };

/**
 * Shared by all calls of `erpMoney` that pass no currency. Changing it notifies nobody, so text
 * that is already rendered stays as it is.
 */
let active = ERP_DEFAULT_CUR;
export const getActiveCurrency = () => active;

/**
 * Ignores a currency without a code, and returns the one that is now active.
 */
export function setActiveCurrency(currency?: Partial<ErpCurrency> | null) {
  if (currency?.code) active = currency;
  return active;
}

/**
 * Divides by the rate: 8350 rupees at 83.5 are 100 units. A missing, zero, negative or non-numeric
 * rate counts as 1, and an amount that isn't a number as 0.
 */
export function convFromINR(amount: unknown, currency?: Partial<ErpCurrency> | null): number {
  const rate = Number(currency?.rate_inr);
  return (Number(amount) || 0) / (rate > 0 ? rate : 1);
}

/**
 * Removes the decimals only if all are zeros: '2.00' becomes '2', but '2.50' stays.
 */
const withoutZeros = (amount: number, places: number) =>
  fixedNumber(amount, places).replace(/\.0+$/, '');

/**
 * Expects an amount without a sign, since a negative one would miss every threshold.
 */
function compactNumber(amount: number): string {
  if (amount >= 1e9) return `${withoutZeros(amount / 1e9, 2)}B`;
  if (amount >= 1e6) return `${withoutZeros(amount / 1e6, 2)}M`;
  if (amount >= 1000) return `${withoutZeros(amount / 1000, 1)}k`;
  return withoutZeros(amount, amount >= 100 ? 0 : 2);
}

export function erpMoney(
  amount: unknown,
  currency: Partial<ErpCurrency> | null = active,
  compact = false,
): string {
  // The sign is split off so that it precedes the symbol: -1500 rupees in compact form are
  // '-₹1.5k'. Passing null as the currency gives plain rupees without a symbol, as only undefined
  // selects the active one.
  const value = convFromINR(amount, currency);
  const size = Math.abs(value);
  const digits = compact ? compactNumber(size) : groupNumber(size, { decimals: 0 });
  return (value < 0 ? '-' : '') + (currency?.symbol ?? '') + digits;
}

/**
 * Tries the requested default, the flagged row, the base currency and the first row, in that
 * order, and rupees if there are no rows. Codes match in any case, and one that has no row falls
 * through to the next choice.
 */
export function pickDefaultCurrency(
  currencies?: Partial<ErpCurrency>[] | null,
  options: { default_code?: string | null; base_currency?: string | null } = {},
): Partial<ErpCurrency> {
  const rows = currencies ?? [];
  const withCode = (code?: string | null) =>
    code ? rows.find((row) => row.code?.toLowerCase() === code.toLowerCase()) : undefined;
  return (
    withCode(options.default_code) ??
    rows.find((row) => row.is_default) ??
    withCode(options.base_currency) ??
    rows[0] ??
    ERP_DEFAULT_CUR
  );
}
