/** How the ERP's price fields are read and written. */
import { asNumber } from '@/net/reading';
import { fixedNumber, groupNumber, roundTo } from '@/theme/money';

export const numOrNull = (value: unknown): number | null => asNumber(value, null);

export const pos = (value: unknown): number | null =>
  asNumber(value) > 0 ? asNumber(value) : null;

/** Drops the error of binary fractions: 3000 × 1.1 is 3300.0000000000005. */
const exact = (value: number) => roundTo(value, 6);

export const roundUpToHundred = (value: number) => Math.ceil(exact(value) / 100) * 100;

/** Halves go upward, for negative values too. */
export const roundHalfUp = (value: number, places: number) =>
  Math.round(exact(value * 10 ** places)) / 10 ** places;

/** "12,500". */
export const grp = (value: unknown) => groupNumber(Math.round(asNumber(value)), { decimals: 0 });

/** "12500.00". */
export const dec = (value: unknown, places = 2) => fixedNumber(asNumber(value), places);

/** Costs are always in dollars. */
export const costTxt = (value: unknown) => (value == null ? '—' : `$${dec(value)}`);
