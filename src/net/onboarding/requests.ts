/** Shorthands for `obreq`, and the builders of the method tables. */
import { obreq } from './core';
import { methodsOf, type Paths } from '../endpoints';
import type { Query } from '../path';
import type { Id } from '../reading';

export const get = (endpoint: string, query?: Query) => obreq(endpoint, { query });
export const post = (endpoint: string, body?: object) => obreq(endpoint, { method: 'POST', body });

/** GETs without arguments. */
export const reads = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => () => get(endpoint));
/** GETs whose argument is the query. */
export const queries = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => (query?: Query) => get(endpoint, query));
/** GETs whose argument is a client business. */
export const businessReads = <Name extends string>(paths: Paths<Name>) =>
  methodsOf(paths, (endpoint) => (business?: Id) => get(endpoint, { business }));
