/** English date formatting without `Intl`, because engines disagree ("Sep" or "Sept"). */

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

export const pad2 = (value: number) => String(value).padStart(2, '0');

const TOKENS: Record<string, (date: Date) => string | number | undefined> = {
  yyyy: (date) => String(date.getFullYear()).padStart(4, '0'),
  MMMM: (date) => FULL_MONTHS[date.getMonth()],
  MMM: (date) => MONTHS[date.getMonth()],
  MM: (date) => pad2(date.getMonth() + 1),
  M: (date) => date.getMonth() + 1,
  dd: (date) => pad2(date.getDate()),
  d: (date) => date.getDate(),
  EEE: (date) => DAYS[date.getDay()],
  HH: (date) => pad2(date.getHours()),
  hh: (date) => pad2(date.getHours() % 12 || 12),
  h: (date) => date.getHours() % 12 || 12,
  mm: (date) => pad2(date.getMinutes()),
  ss: (date) => pad2(date.getSeconds()),
  a: (date) => (date.getHours() < 12 ? 'AM' : 'PM'),
};
const TOKEN_PATTERN = /yyyy|M{1,4}|dd?|EEE|HH|hh?|mm|ss|a/g;

/** `formatDate(date, 'dd MMM yyyy, HH:mm')` gives "05 Sep 2026, 09:30". */
export const formatDate = (date: Date, pattern: string): string =>
  pattern.replace(TOKEN_PATTERN, (token) => String(TOKENS[token]?.(date) ?? token));

/** Parses a server's "2026-09-05 09:30:00". Without a zone it is local time, date-only too. */
export function readDate(value: unknown): Date | null {
  if (value === null || value === undefined || value === '') return null;
  if (value instanceof Date || typeof value === 'number') return validOrNull(new Date(value));
  const text = String(value);
  if (/^\d{4}-\d\d-\d\d$/.test(text)) return validOrNull(new Date(`${text}T00:00`));
  // Not every engine parses a date and time separated by a space.
  const joined = text.replace(/^(\d{4}-\d\d-\d\d) (\S+) ?/, '$1T$2');
  return readWrittenDate(text) ?? validOrNull(new Date(joined)) ?? validOrNull(new Date(text));
}

const MONTH_KEYS = 'jan feb mar apr may jun jul aug sep oct nov dec'.split(' ');
const WRITTEN_DATE =
  /^(?:(\d\d?)[ -]([a-z]{3})[a-z]*|([a-z]{3})[a-z]* (\d\d?)),?[ -](\d{4})(?:,? (\d\d?):(\d\d)(?::(\d\d))? ?([ap]m)?)?$/;

/** Parses "5 Sep 2026" or "September 5, 2026, 4:30 pm", which browsers can and Hermes can't. */
function readWrittenDate(text: string): Date | null {
  const match = WRITTEN_DATE.exec(text.trim().toLowerCase());
  if (!match) return null;
  const [, day1, month1, month2, day2, year, hour = 0, minute = 0, second = 0, half] = match;
  const month = MONTH_KEYS.indexOf(month1 ?? month2 ?? '');
  if (month < 0) return null;
  const hours = half ? (+hour % 12) + (half === 'pm' ? 12 : 0) : +hour;
  const day = Number(day1 ?? day2);
  const date = new Date(Number(year), month, day, hours, +minute, +second);
  return date.getDate() === day ? date : null;
}

const validOrNull = (date: Date) => (Number.isNaN(date.getTime()) ? null : date);

/** Formats a server date; an unparsable value is returned as it came. */
export function dateText(value: unknown, pattern: string): string {
  const date = readDate(value);
  return date ? formatDate(date, pattern) : String(value ?? '');
}

/**
 * "5 Sep 2026" from any string that starts with yyyy-MM-dd, ignoring the device's time zone. Other
 * strings are returned unchanged.
 */
export function shortDate(value: unknown, none = '—'): string {
  if (!value) return none;
  if (value instanceof Date) return dateText(value, 'd MMM yyyy');
  const text = String(value);
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)/.exec(text) ?? [];
  const name = MONTHS[Number(month) - 1];
  return name ? `${Number(day)} ${name} ${year}` : text;
}

/** "2026-09-05T09:30" gives "05/09/2026", whatever the device's time zone; '' for other forms. */
export function slashDate(value: string): string {
  const parts = value.slice(0, 10).split('-');
  return parts.length === 3 ? parts.reverse().join('/') : '';
}
