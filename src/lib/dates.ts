/** English dates, formatted without `Intl` because engines disagree ("Sep" or "Sept"). */
import { plainDigits } from './text';

/** Data older than this is reloaded when the app returns to the foreground. */
const MAX_AGE_MS = 10 * 60_000;
export const isStale = (since: number) => Date.now() - since > MAX_AGE_MS;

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

/** "2026-09-05", "Sat, 5 Sep 2026" and "September 5, 2026". */
const DAY_FORMS = [
  /^(?<year>\d{4})([-/])(?<month>\d\d?)\2(?<day>\d\d?)(?!\d)/,
  /^(?:[a-z]{3,9},? )?(?<day>\d\d?)[ -](?<month>[a-z]{3})[a-z]*,?[ -](?<year>\d{4})/,
  /^(?<month>[a-z]{3})[a-z]* (?<day>\d\d?),? (?<year>\d{4})/,
];
const TIME =
  /^(?:t|,? )(\d\d?):(\d\d)(?::(\d\d)(\.\d+)?)?(?: ?([ap]m))?(?: ?(z|utc|gmt)?(?:([+-])(\d\d):?(\d\d)?)?)?$/;

/**
 * Parses a server's "2026-09-05 09:30:00" or "5 Sep 2026, 4:30 pm"; without a time zone, as local
 * time. Returns null for an impossible or ambiguous date. `Date.parse` won't do: Hermes accepts
 * "2026-28-12" and "05-09-2026", but few of the other formats.
 */
export function readDate(value: unknown): Date | null {
  if (value === null || value === undefined || value === '') return null;
  if (value instanceof Date || typeof value === 'number') return validOrNull(new Date(value));
  const text = String(value).trim().toLowerCase();
  const found = readDay(text);
  const time = found && (found.length === text.length ? [] : TIME.exec(text.slice(found.length)));
  if (!found || !time) return null;

  const [, hours = 0, minutes = 0, seconds = 0, fraction = 0, half, zone, sign, ahead, aheadBy] =
    time;
  if (half ? +hours < 1 || +hours > 12 : +hours > 23) return null;
  if (+minutes > 59 || +seconds > 59) return null;
  const hour = half ? (+hours % 12) + (half === 'pm' ? 12 : 0) : +hours;
  const { year, month, day } = found;
  const parts = [year, month, day, hour, +minutes, +seconds, Math.floor(+fraction * 1000)] as const;
  if (!zone && !sign) return new Date(...parts);
  const offset = (Number(ahead ?? 0) * 60 + Number(aheadBy ?? 0)) * (sign === '-' ? -1 : 1);
  return new Date(Date.UTC(...parts) - offset * 60_000);
}

/** The day at the start of the text; months count from 0, as in `Date`. */
function readDay(text: string) {
  const match = DAY_FORMS.map((form) => form.exec(text)).find(Boolean);
  if (!match?.groups) return null;
  const [year, day] = [Number(match.groups.year), Number(match.groups.day)];
  const name = match.groups.month ?? '';
  const month = /\d/.test(name)
    ? Number(name) - 1
    : MONTHS.findIndex((each) => each.toLowerCase() === name);
  const date = new Date(year, month, day);
  const isReal = date.getMonth() === month && date.getDate() === day;
  return isReal ? { length: match[0].length, year, month, day } : null;
}

/** "YYYY-MM-DD", so that days compare as strings. */
export const toDay = (date: Date) => formatDate(date, 'yyyy-MM-dd');

/** Null unless the text is "YYYY-MM-DD" and that day exists. */
export function parseDay(text: string): Date | null {
  const date = readDate(text);
  return date && toDay(date) === text ? date : null;
}

export const addDays = (date: Date, count: number) =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + count);

/** "5/12/2026", "05.12.26": day first. No year 19 or 20: the user may still be typing 2026. */
const TYPED_DAY = /^(\d\d?)([-/.])(\d\d?)\2(\d{4}|2[1-9]|[3-9]\d)(?!\d)/;

/**
 * A date as people write it, as "2026-12-05", or "2026-12-05 09:30" with a time. Returns
 * text that isn't a date unchanged.
 */
export function typedDate(typed: string): string {
  const text = plainDigits(typed)
    .trim()
    .replace(TYPED_DAY, (_day, day, _separator, month, year) =>
      [year.padStart(4, '20'), month, day].join('-'),
    )
    .replace(/ (\d\d?)\.(\d\d)/, ' $1:$2');
  const date = readDate(text);
  return date ? formatDate(date, text.includes(':') ? 'yyyy-MM-dd HH:mm' : 'yyyy-MM-dd') : typed;
}

/** "9:30", "9.30" and "9:30 am" as "09:30". Returns text that isn't a time unchanged. */
export function typedTime(typed: string): string {
  const date = typedDate(`2000-01-01 ${typed.trim()}`);
  return /^[\d-]+ (\d\d:\d\d)$/.exec(date)?.[1] ?? typed;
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
  return parts.length === 3 && parts[0] ? parts.reverse().join('/') : '';
}
