/** Formats amounts, dates and status colours for the business screens. */
import { MONTHS, shortDate } from '@/lib/dates';
import { asNumber } from '@/net/reading';
import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { contrastRatio } from '@/theme/colour';
import { groupNumber } from '@/theme/money';

import { TINT } from './tints';

/** An amount in the customer's own currency: "−$1,234.5". Without a symbol, only the number. */
export function amt(value: unknown, symbol: string): string {
  const amount = asNumber(value);
  return (amount < 0 ? '−' : '') + symbol + groupNumber(Math.abs(amount), { decimals: 2 });
}

/** "5 Mar 2024", without time zone conversion. */
export const dmy = (value: unknown) => shortDate(value);

/** 1 is "Jan"; a missing or non-numeric month counts as 1. */
export const monthName = (month: unknown): string | undefined => MONTHS[(asNumber(month) || 1) - 1];

const TINTS = new Map([
  ['completed', TINT.green],
  ['delivered', TINT.green],
  ['paid', TINT.green],
  ['approved', TINT.green],
  ['dispatched', TINT.blue],
  ['invoiced', TINT.violet],
  ['in production', TINT.amber],
  ['pending', TINT.amber],
  ['open', TINT.amber],
  ['return', TINT.red],
  ['overdue', TINT.red],
  ['rejected', TINT.red],
  ['cancelled', TINT.red],
]);

/** An unknown status gets the accent colour. */
export const statusTint = (status: unknown, accent = ACC.gold) =>
  TINTS.get(String(status ?? '').toLowerCase()) ?? accent;

/** The tint if it has enough contrast on a card, else the text colour. */
export const readableTint = (tint: string | undefined, { card, ink }: AppTheme) =>
  tint && contrastRatio(tint, card) >= 4.5 ? tint : ink;

/** The maximum width of a bold amount, as a multiple of its font size. */
export const figureWidth = (text: string) =>
  [...text].reduce(
    (width, char) => width + (/[.,\s]/.test(char) ? 0.3 : /\d/.test(char) ? 0.58 : 0.7),
    0,
  );

/** A bar's width as a percentage of the largest value; at least 2, so that zero is visible. */
export function barWidth(value: unknown, all: readonly unknown[]): number {
  const size = (item: unknown) => Math.abs(asNumber(item));
  return Math.max(2, (size(value) / Math.max(1, ...all.map(size))) * 100);
}
