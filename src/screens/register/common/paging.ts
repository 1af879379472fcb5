import { asNumber } from '@/net/reading';
import type { ApiResult } from '@/net/result';

export const PAGE_SIZE = 25;
export const SEARCH_DELAY_MS = 350;

/** The register's lists give their page count, but not the page's own number. */
export const withMore = async <Response extends ApiResult<'pages'>>(
  page: number,
  request: Promise<Response>,
) => {
  const response = await request;
  return { ...response, more: page < asNumber(response.pages) };
};
