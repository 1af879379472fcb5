import type { Id } from './reading';

/** `path`/orders/${id}/items``: each value is percent-encoded on its own, so it stays one segment. */
export const path = (texts: TemplateStringsArray, ...values: Id[]) =>
  texts.reduce((whole, text, i) => whole + segment(values[i - 1] ?? '') + text);

// A segment of dots alone would climb to another path, and its plain escape would too.
const segment = (value: Id) =>
  encodeURIComponent(value).replace(/^\.{1,2}$/, (dots) => dots.replaceAll('.', '%252E'));

export type Query = Readonly<
  Record<string, string | number | boolean | null | undefined | readonly Id[]>
>;

/** `?a=1&b=x`, without what is null, missing or empty; nothing when no field is left. */
export function qs(params: Query = {}) {
  const pairs = Object.entries(params)
    .filter(([, value]) => value != null && value !== '')
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`);
  return pairs.length ? `?${pairs.join('&')}` : '';
}

/** Adds a pair such as `ccode=QZ` to an address that may have a query already. */
export const withQuery = (address: string, pair: string) =>
  pair ? `${address}${address.includes('?') ? '&' : '?'}${pair}` : address;
