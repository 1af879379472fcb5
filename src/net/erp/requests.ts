/** Shorthands for `ereq`, and the builders of the method tables. */
import { ereq, erpUrl } from './core';
import { methodsOf, type Paths } from '../endpoints';
import { qs, type Query } from '../path';
import { idempotencyHeader } from '../request';

export const get = (endpoint: string, query?: Query) => ereq(endpoint + qs(query));
/** `key` comes from `newIdemKey`; pass the same one when retrying. */
export const post = (endpoint: string, body?: object, key?: string) =>
  ereq(endpoint, { method: 'POST', body, extraHeaders: idempotencyHeader(key) });
export const put = (endpoint: string, body: object) => ereq(endpoint, { method: 'PUT', body });
export const remove = (endpoint: string, body?: object) =>
  ereq(endpoint, { method: 'DELETE', body });

/** GETs without arguments. */
export const reads = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => () => get(endpoint));
/** GETs whose argument is the query. */
export const queries = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => (query?: Query) => get(endpoint, query));
/** GETs whose argument is the search text, `q`. */
export const searches = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => (q?: string) => get(endpoint, { q }));
/** POSTs whose argument is the body. */
export const posts = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => (body: object) => post(endpoint, body));
/** POSTs whose arguments are the body and an idempotency key. */
export const idempotentPosts = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => (body: object, key?: string) => post(endpoint, body, key));
/** URL builders whose argument is the query. They add no token. */
export const fileUrls = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => (query?: Query) => erpUrl(endpoint + qs(query)));
