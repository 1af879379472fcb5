/**
 * Number and currency formatting. `Intl` output differs between engines and browsers, so all digit
 * grouping is done here.
 */
import { asNumber } from '@/net/reading';

/** Decimal rounding, with halves away from zero: 1.005 to two places is 1.01. */
export function roundTo(value: number, places: number): number {
  if (Number.isInteger(value)) return value;
  const shift = (number: number, by: number) => {
    const [digits, exponent] = String(number).split('e');
    return Number(`${digits}e${Number(exponent ?? 0) + by}`);
  };
  return Math.sign(value) * shift(Math.round(shift(Math.abs(value), places)), -places);
}

/** A fixed number of decimals, without grouping. Non-numeric values count as 0. */
export const fixedNumber = (value: unknown, places = 2) =>
  roundTo(asNumber(value), places).toFixed(places);

export interface NumberFormat {
  /** Maximum number of decimals; defaults to 3. */
  decimals?: number;
  /** Pad the decimals with trailing zeros. */
  fixed?: boolean;
  /** 12,34,567 in place of 1,234,567. */
  indian?: boolean;
}

const THOUSANDS = /\B(?=(\d{3})+$)/g;
const LAKHS = /\B(?=(\d{2})*\d{3}$)/g;

/** Formats with digit grouping. Non-numeric values count as 0. */
export function groupNumber(value: unknown, format: NumberFormat = {}): string {
  const { decimals = 3, fixed = false, indian = false } = format;
  const rounded = roundTo(asNumber(value), decimals);
  const digits = Math.abs(rounded).toFixed(decimals);
  const [whole = '', fraction = ''] = digits.split('.');
  const shown = fixed ? fraction : fraction.replace(/0+$/, '');
  const grouped = whole.replace(indian ? LAKHS : THOUSANDS, ',');
  return (rounded < 0 ? '-' : '') + grouped + (shown && `.${shown}`);
}

interface DisplayCurrency {
  code: string;
  symbol: string;
  /** Multiplier from the shop's base currency to this one. */
  factor: number;
}

/** Without a symbol until the store's currency is known. */
let display: DisplayCurrency = { code: '', symbol: '', factor: 1 };
export const getDisplayCurrency = () => display;

/** Ignores an option without a symbol. */
export function setDisplayCurrency(
  option?: { code?: unknown; symbol?: unknown; factor?: unknown } | null,
): void {
  if (!option?.symbol) return;
  const factor = asNumber(option.factor);
  display = {
    code: String(option.code || 'USD'),
    symbol: String(option.symbol),
    factor: factor > 0 ? factor : 1,
  };
}

/**
 * Formats a base-currency amount in the user's display currency, without decimals; `_symbol` is
 * ignored. Components get it from `useCurrency()`, so that they re-render when the currency
 * changes.
 */
export function money(amount: unknown, _symbol?: unknown): string {
  const value = Math.round(asNumber(amount) * display.factor);
  const digits = groupNumber(Math.abs(value), { decimals: 0, indian: display.code === 'INR' });
  return (value < 0 ? '-' : '') + display.symbol + digits;
}
