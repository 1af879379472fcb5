/** Amounts, dates and colours as the trade customer's pages write them. */
import { MONTHS, shortDate } from '@/lib/dates';
import { asNumber } from '@/net/reading';
import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { contrastRatio } from '@/theme/colour';
import { groupNumber } from '@/theme/money';

/** An amount in the customer's own currency: "−$1,234.5". */
export function amt(value: unknown, symbol = '$'): string {
  const amount = asNumber(value);
  return (amount < 0 ? '−' : '') + symbol + groupNumber(Math.abs(amount), { decimals: 2 });
}

/** "5 Mar 2024", the day that is written there, whatever the phone's zone. */
export const dmy = (value: unknown) => shortDate(value);

/** 1 is "Jan"; what is no month number counts as 1. */
export const monthName = (month: unknown): string | undefined => MONTHS[(asNumber(month) || 1) - 1];

const GREEN = '#0f9d6e';
const AMBER = '#de8d2a';
const RED = '#db5461';
const TINTS = new Map([
  ['completed', GREEN],
  ['delivered', GREEN],
  ['paid', GREEN],
  ['approved', GREEN],
  ['dispatched', '#2563eb'],
  ['invoiced', '#7c3aed'],
  ['in production', AMBER],
  ['pending', AMBER],
  ['open', AMBER],
  ['return', RED],
  ['overdue', RED],
  ['rejected', RED],
  ['cancelled', RED],
]);

/** A state that the table doesn't know has the accent's colour. */
export const statusTint = (status: unknown, accent = ACC.gold) =>
  TINTS.get(String(status ?? '').toLowerCase()) ?? accent;

/** The tint where it can be read on a card, else the text's own colour. */
export const readableTint = (tint: string | undefined, { card, ink }: AppTheme) =>
  tint && contrastRatio(tint, card) >= 4.5 ? tint : ink;

/** How long a bar is, in per cent of the greatest of all; also a zero can be seen. */
export function barWidth(value: unknown, all: readonly unknown[]): number {
  const size = (one: unknown) => Math.abs(asNumber(one));
  return Math.max(2, (size(value) / Math.max(1, ...all.map(size))) * 100);
}
