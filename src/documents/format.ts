/** Formats amounts and dates for printed documents, the same on every JavaScript engine. */
import { dateText } from '@/lib/dates';
import { groupNumber, type NumberFormat } from '@/theme/money';

/** `printAmount(-1234.5, '$')` gives "-$1,234.50". The amount is never converted. */
export function printAmount(value: unknown, symbol = '', format: NumberFormat = {}): string {
  const digits = groupNumber(value, { decimals: 2, fixed: true, ...format });
  return digits.startsWith('-') ? `-${symbol}${digits.slice(1)}` : symbol + digits;
}

/** "05 Sep 2026" by default. Returns an unparsable value unchanged. */
export const printDate = (value: unknown, pattern = 'dd MMM yyyy'): string =>
  dateText(value, pattern);
