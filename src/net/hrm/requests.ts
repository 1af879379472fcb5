/** Shorthands for `hreq`, and the builders of the method tables. */
import { encodeComponent } from '@/lib/uri';

import { hreq } from './core';
import { methodsOf, type Paths } from '../endpoints';
import type { Id } from '../reading';

/** The server has both named and numbered statuses. */
export type Status = string | number;
type HrmQuery = Readonly<Record<string, Id | undefined>>;

/**
 * Unlike `qs`, this drops 0 (pass "0" to keep it) and leaves encoding to the method. It escapes
 * only what would end a value and start another parameter.
 */
function hrmQuery(params: HrmQuery) {
  const pairs = Object.entries(params)
    .filter(([, value]) => value)
    .map(([name, value]) => `${name}=${String(value).replace(/[&#]/g, encodeComponent)}`);
  return pairs.length ? `?${pairs.join('&')}` : '';
}

export const get = (endpoint: string, query: HrmQuery = {}) => hreq(endpoint + hrmQuery(query));
export const post = (endpoint: string, body?: object) => hreq(endpoint, { method: 'POST', body });
export const put = (endpoint: string, body: object) => hreq(endpoint, { method: 'PUT', body });
export const remove = (endpoint: string) => hreq(endpoint, { method: 'DELETE' });

/** GETs without arguments. */
export const reads = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => () => get(endpoint));
/** GETs whose argument is a month. */
export const monthlyReads = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => (month?: string) => get(endpoint, { month }));
/** POSTs whose argument is the body. */
export const posts = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => (body: object) => post(endpoint, body));
