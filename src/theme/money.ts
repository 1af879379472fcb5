/**
 * Numbers and amounts as people compare them. The phone's own formats differ from one engine and
 * browser to the next, so every grouped number of the app is written here.
 */

const asNumber = (value: unknown) => {
  const number = Number(value);
  return Number.isFinite(number) ? number : 0;
};

/** Rounds as people do on paper: 1.005 to two places is 1.01. Halves go away from zero. */
export function roundTo(value: number, places: number): number {
  if (Number.isInteger(value)) return value;
  const shift = (number: number, by: number) => {
    const [digits, exponent] = String(number).split('e');
    return Number(`${digits}e${Number(exponent ?? 0) + by}`);
  };
  return Math.sign(value) * shift(Math.round(shift(Math.abs(value), places)), -places);
}

/** Exactly so many decimals, and no grouping. What is no number counts as 0. */
export const fixedNumber = (value: unknown, places = 2) =>
  roundTo(asNumber(value), places).toFixed(places);

export interface NumberForm {
  /** At most so many decimals; 3 when not given. */
  decimals?: number;
  /** Exactly that many, with zeros at the end. */
  fixed?: boolean;
  /** 12,34,567 in place of 1,234,567. */
  indian?: boolean;
}

const THOUSANDS = /\B(?=(\d{3})+$)/g;
const LAKHS = /\B(?=(\d{2})*\d{3}$)/g;

/** A number with its digits in groups. What is no number counts as 0. */
export function groupNumber(value: unknown, form: NumberForm = {}): string {
  const { decimals = 3, fixed = false, indian = false } = form;
  const rounded = roundTo(asNumber(value), decimals);
  const digits = Math.abs(rounded).toFixed(decimals);
  const [whole = '', fraction = ''] = digits.split('.');
  const shown = fixed ? fraction : fraction.replace(/0+$/, '');
  const grouped = whole.replace(indian ? LAKHS : THOUSANDS, ',');
  return (rounded < 0 ? '-' : '') + grouped + (shown && `.${shown}`);
}

export interface DisplayCurrency {
  code: string;
  symbol: string;
  /** An amount of the shop's own currency times this is the amount shown. */
  factor: number;
}

let display: DisplayCurrency = { code: 'USD', symbol: '$', factor: 1 };
export const getDisplayCurrency = () => display;

/** An option without a symbol changes nothing. */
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
 * An amount of the shop's own currency in the one that the person chose, without decimals. Callers
 * may name the currency of a record; the amount is shown in the chosen one all the same. Components
 * take it from `useCurrency()`, or React would keep what they drew in the currency before.
 */
export function money(amount: unknown, _symbol?: unknown): string {
  const value = Math.round(asNumber(amount) * display.factor);
  const digits = groupNumber(Math.abs(value), { decimals: 0, indian: display.code === 'INR' });
  return (value < 0 ? '-' : '') + display.symbol + digits;
}
