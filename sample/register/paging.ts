/*
 * Cuts one page from a full list, counting pages from 1, with 25 rows if `limit` is missing.
 */
import type { Call } from '../router';

/** One page of a register's list. */
export function registerPage<Row>(rows: Row[], query: Call<unknown>['query']) {
  const limit = Number(query.limit) || 25;
  const page = Number(query.page) || 1;
  return {
    data: rows.slice((page - 1) * limit, page * limit),
    pages: Math.max(1, Math.ceil(rows.length / limit)),
    total: rows.length,
  };
}
