/**
 * Readers for loosely typed responses: numbers as strings, flags as "1", missing fields. Parse a
 * response once, where it enters, so that later code can trust its types. No reader throws.
 */

export type Id = string | number;
export type Fields = Readonly<Record<string, unknown>>;

/** A string, or a finite number as a string; otherwise the fallback. */
export function asText<F = string>(value: unknown, fallback: F | string = ''): F | string {
  if (typeof value === 'string') return value;
  return typeof value === 'number' && Number.isFinite(value) ? String(value) : fallback;
}

/** The first non-empty of these fields, trimmed; servers use several names for one field. */
export function firstText(record: Fields | null | undefined, ...fields: string[]): string {
  for (const field of fields) {
    const text = asText(record?.[field]).trim();
    if (text) return text;
  }
  return '';
}

/**
 * The first of these fields that is neither missing nor blank, as it came; otherwise undefined. For
 * values that `firstText` can't carry: numbers, lists, flags.
 */
export const firstFilled = (record: Fields | null | undefined, ...fields: string[]): unknown =>
  fields
    .map((field) => record?.[field])
    .find((value) => value != null && !(typeof value === 'string' && !value.trim()));

// Western or Indian digit grouping; "12,50" is neither.
const GROUPED = /^-?\d{1,3}(,\d{2,3})*,\d{3}(\.\d+)?$/;

/** A number or numeric string ("1250.50", "1,250.50"); otherwise the fallback. */
export function asNumber<F = number>(value: unknown, fallback: F | number = 0): F | number {
  const text = asText(value).trim();
  const number = Number(GROUPED.test(text) ? text.replaceAll(',', '') : text);
  return text && Number.isFinite(number) ? number : fallback;
}

/** True for true, 1, "1", "true", "yes", "on" and "y". */
export const asFlag = (value: unknown) =>
  value === true || value === 1 || /^(1|true|yes|on|y)$/i.test(asText(value).trim());

/** True for false, 0, "0", "false", "no", "off" and "n"; not for a missing value. */
export const isNo = (value: unknown) =>
  value === false || /^(0|false|no|off|n)$/i.test(asText(value).trim());

/** The value if it is a non-array object; otherwise `{}`. */
export const asRecord = (value: unknown): Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? (value as Fields) : {};

/** Maps an array through `read`, dropping null and undefined; `[]` for a non-array. */
export function asList(value: unknown): unknown[];
export function asList<T>(value: unknown, read: (item: unknown) => T): NonNullable<T>[];
export function asList(value: unknown, read = (item: unknown) => item) {
  return Array.isArray(value) ? value.map((item) => read(item)).filter((item) => item != null) : [];
}

/** The URLs of a list whose entries are texts, or records that hold one in one of these fields. */
export const readUrls = (value: unknown, ...fields: string[]): string[] =>
  asList(value, (entry) =>
    typeof entry === 'string' ? entry.trim() : firstText(asRecord(entry), ...fields),
  ).filter(Boolean);

/** A non-empty string or a number, unchanged; otherwise null. */
export const asId = (value: unknown): Id | null => (asText(value) ? (value as Id) : null);

function fieldReader<T>(read: (value: unknown) => T) {
  return <Key extends string>(record: unknown, ...keys: Key[]) => {
    const fields = asRecord(record);
    return Object.fromEntries(keys.map((key) => [key, read(fields[key])])) as Record<Key, T>;
  };
}

/** `texts(row, 'no', 'date')` is those fields as strings; a missing one is ''. */
export const texts = fieldReader((value) => asText(value));

/** Like `texts`; a missing or non-numeric field is 0. */
export const numbers = fieldReader((value) => asNumber(value));
