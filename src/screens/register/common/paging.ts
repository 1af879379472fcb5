import { asNumber } from '@/net/reading';
import type { ApiResult } from '@/net/result';

export const PAGE_SIZE = 25;
export const SEARCH_DELAY_MS = 350;

/** Adds `more`: the register's lists send their number of pages, but not which page this is. */
export const withMore = async <Response extends ApiResult<'pages'>>(
  page: number,
  request: Promise<Response>,
) => {
  const response = await request;
  return { ...response, more: page < asNumber(response.pages) };
};
