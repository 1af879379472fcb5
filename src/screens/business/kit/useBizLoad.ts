import { ensureBizContext } from '@/context/portal/bizContext';
import { messageOf, type PortalResult } from '@/net/result';
import type { Loaded } from '@/ui/data/loadStore';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';

import { stateOf, type PageState } from './state';

/**
 * `useLoad` for a business screen:
 *
 *     const { data, page } = useBizLoad(() => wl('memo'), [], readMemos, (rows) => !rows.length);
 *     return <BizPage title="Memo goods" {...page}>{data && <Memos rows={data} />}</BizPage>;
 *
 * `parse` only sees responses that have content. `isEmpty` takes the parsed data, so it also
 * follows `setData`. When `deps` change, the old data stays until the new response arrives.
 * It also loads the account's context unless that is known, because amounts need its currency.
 */
export function useBizLoad<Response extends PortalResult<never>, T>(
  fetcher: () => Promise<Response>,
  deps: readonly unknown[],
  parse: (response: Response) => T,
  isEmpty?: (data: T) => boolean,
) {
  const fetchWithContext = () => {
    ensureBizContext();
    return fetcher();
  };
  const load = useLoad(fetchWithContext, deps, requireContent(parse), { keepPrevious: true });
  const { data, reload, setData } = load;
  const page = { ...pageStatus(load, isEmpty), onRefresh: reload };
  return { data, page, reload, setData };
}

/** Makes `parse` throw for responses that `useLoad` accepts, such as that of an unlinked login. */
export const requireContent =
  <Response extends PortalResult<never>, T>(parse: (response: Response) => T) =>
  (response: Response): T => {
    if (stateOf(response)) throw new Failure(messageOf(response ?? {}), response);
    return parse(response);
  };

/** A failure takes precedence over earlier data, so a failed refresh is never silent. */
export function pageStatus<T>(
  { data, error, errorResponse }: Loaded<T>,
  isEmpty?: (data: T) => boolean,
): { loading: boolean; state: PageState | null } {
  if (error !== null) {
    const state = errorResponse === undefined ? null : stateOf(errorResponse as PortalResult);
    return { loading: false, state: state ?? { kind: 'error', message: error } };
  }
  if (data === undefined) return { loading: true, state: null };
  return { loading: false, state: isEmpty?.(data) ? { kind: 'empty' } : null };
}
