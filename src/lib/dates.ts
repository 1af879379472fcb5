/** Dates in English, from one table: engines and browsers write "Sep" and "Sept" as they please. */

const FULL_MONTHS = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];
const DAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];

/** "Jan" to "Dec". */
export const MONTHS = FULL_MONTHS.map((name) => name.slice(0, 3));

const two = (value: number) => String(value).padStart(2, '0');

const PARTS: Record<string, (date: Date) => string | number | undefined> = {
  yyyy: (date) => String(date.getFullYear()).padStart(4, '0'),
  MMMM: (date) => FULL_MONTHS[date.getMonth()],
  MMM: (date) => MONTHS[date.getMonth()],
  MM: (date) => two(date.getMonth() + 1),
  M: (date) => date.getMonth() + 1,
  dd: (date) => two(date.getDate()),
  d: (date) => date.getDate(),
  EEE: (date) => DAYS[date.getDay()],
  HH: (date) => two(date.getHours()),
  h: (date) => date.getHours() % 12 || 12,
  mm: (date) => two(date.getMinutes()),
  ss: (date) => two(date.getSeconds()),
  a: (date) => (date.getHours() < 12 ? 'AM' : 'PM'),
};
const EACH_PART = /yyyy|M{1,4}|dd?|EEE|HH|h|mm|ss|a/g;

/** `formatDate(date, 'dd MMM yyyy, HH:mm')` gives "05 Sep 2026, 09:30". */
export const formatDate = (date: Date, pattern: string): string =>
  pattern.replace(EACH_PART, (part) => String(PARTS[part]?.(date) ?? part));

/** Reads a server's "2026-09-05 09:30:00". A text without a zone is local time, a bare day too. */
export function readDate(value: unknown): Date | null {
  if (value === null || value === undefined || value === '') return null;
  if (value instanceof Date || typeof value === 'number') return valid(new Date(value));
  const text = String(value);
  if (/^\d{4}-\d\d-\d\d$/.test(text)) return valid(new Date(`${text}T00:00`));
  // Not every engine reads a day and a time with a blank between them.
  const joined = text.replace(/^(\d{4}-\d\d-\d\d) (\S+) ?/, '$1T$2');
  return valid(new Date(joined)) ?? valid(new Date(text));
}

const valid = (date: Date) => (Number.isNaN(date.getTime()) ? null : date);

/** A server's date in the form of the pattern; what is no date is shown as it came. */
export function dateText(value: unknown, pattern: string): string {
  const date = readDate(value);
  return date ? formatDate(date, pattern) : String(value ?? '');
}

/**
 * "5 Sep 2026" from any text that begins with year, month and day. It names the day that is written
 * there, in whatever zone the phone is. Other texts stay as they are.
 */
export function shortDate(value: unknown, none = '—'): string {
  if (!value) return none;
  if (value instanceof Date) return dateText(value, 'd MMM yyyy');
  const text = String(value);
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)/.exec(text) ?? [];
  const name = MONTHS[Number(month) - 1];
  return name ? `${Number(day)} ${name} ${year}` : text;
}
