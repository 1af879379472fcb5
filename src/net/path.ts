import { encodeComponent } from '@/lib/uri';

import type { Id } from './reading';

/** `path`/orders/${id}/items``: each value is percent-encoded on its own, so it stays one segment. */
export const path = (strings: TemplateStringsArray, ...values: Id[]) =>
  strings.reduce((result, text, i) => result + segment(values[i - 1] ?? '') + text);

// "." and ".." would traverse the path, even when encoded once, so they are encoded twice.
const segment = (value: Id) =>
  encodeComponent(value).replace(/^\.{1,2}$/, (dots) => dots.replaceAll('.', '%252E'));

export type Query = Readonly<
  Record<string, string | number | boolean | null | undefined | readonly Id[]>
>;

/** Builds `?a=1&b=x`, skipping null, undefined and empty values; '' if none is left. */
export function qs(params: Query = {}) {
  const pairs = Object.entries(params)
    .filter(([, value]) => value != null && value !== '')
    .map(([name, value]) => `${name}=${encodeComponent(String(value))}`);
  return pairs.length ? `?${pairs.join('&')}` : '';
}

/** Appends a parameter such as `ccode=QZ` to a URL that may already have a query string. */
export const withQuery = (url: string, param: string) =>
  param ? `${url}${url.includes('?') ? '&' : '?'}${param}` : url;
