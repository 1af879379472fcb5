/** The months of a calendar. A day is "YYYY-MM-DD", so days compare as strings. */
import { parseDay } from '@/lib/dates';

export interface DayRange {
  min?: string;
  max?: string;
}

export const isInRange = (day: string, { min, max }: DayRange) =>
  (!min || day >= min) && (!max || day <= max);

/** The first day of the month that lies `count` months after the date's. */
export const addMonths = (date: Date, count: number) =>
  new Date(date.getFullYear(), date.getMonth() + count, 1);

/** The month of `date`, or the nearest one that has a day in the range. Malformed limits are ignored. */
export function clampMonth(date: Date, { min = '', max = '' }: DayRange): Date {
  const [first, last] = [parseDay(min), parseDay(max)];
  if (first && date < first) return addMonths(first, 0);
  return addMonths(last && date > last ? last : date, 0);
}

/** Always six weeks from Sunday, so that the height is constant; null outside the month. */
export function monthGrid(month: Date): (Date | null)[][] {
  const offset = addMonths(month, 0).getDay();
  return Array.from({ length: 6 }, (_, week) =>
    Array.from({ length: 7 }, (_, weekday) => {
      const date = new Date(month.getFullYear(), month.getMonth(), week * 7 + weekday - offset + 1);
      return date.getMonth() === month.getMonth() ? date : null;
    }),
  );
}

/** Replaces the day in a field's text, keeping a time typed after it. */
export const replaceDay = (text: string, day: string) =>
  day + (/^\d{4}-\d\d-\d\d([ T]\d.*)$/.exec(text.trim())?.[1] ?? '');
