/**
 * Readers for what servers send: numbers as text, flags as "1", fields left out. A record is read
 * once, where it enters, and the code behind can trust its types. None of them ever throws.
 */

export type Id = string | number;
export type Fields = Readonly<Record<string, unknown>>;

/** A text, or a number written as one; anything else is the fallback. */
export function asText<F = string>(value: unknown, fallback: F | string = ''): F | string {
  if (typeof value === 'string') return value;
  return typeof value === 'number' && Number.isFinite(value) ? String(value) : fallback;
}

/** The trimmed text of the first of these fields that holds one; servers name one thing in several ways. */
export function firstText(record: Fields | null | undefined, ...fields: string[]): string {
  for (const field of fields) {
    const text = asText(record?.[field]).trim();
    if (text) return text;
  }
  return '';
}

// In the western or the Indian way; "12,50" is no such number.
const GROUPED = /^-?\d{1,3}(,\d{2,3})*,\d{3}(\.\d+)?$/;

/** A number, also one sent as text ("1250.50", "1,250.50"); anything else is the fallback. */
export function asNumber<F = number>(value: unknown, fallback: F | number = 0): F | number {
  const text = asText(value).trim();
  const number = Number(GROUPED.test(text) ? text.replaceAll(',', '') : text);
  return text && Number.isFinite(number) ? number : fallback;
}

/** True for true, 1, "1", "true", "yes", "on" and "y". */
export const asFlag = (value: unknown) =>
  value === true || value === 1 || /^(1|true|yes|on|y)$/i.test(asText(value).trim());

/** An object's fields; none for anything else. */
export const asRecord = (value: unknown): Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? (value as Fields) : {};

/** A list's items, each read by `read`, without those that `read` answers null or undefined for. */
export function asList(value: unknown): unknown[];
export function asList<T>(value: unknown, read: (item: unknown) => T): NonNullable<T>[];
export function asList(value: unknown, read = (item: unknown) => item) {
  return Array.isArray(value) ? value.map((item) => read(item)).filter((item) => item != null) : [];
}

/** An id as the server gave it; null for what can't be one. */
export const asId = (value: unknown): Id | null => (asText(value) ? (value as Id) : null);
