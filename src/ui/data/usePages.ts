import { useEffect, useState } from 'react';

import { useStore } from '@/lib/store';

import { createPages, type PageOf, type PagesOptions, type PagesState } from './pagesStore';
import { dataOrState, type LoadState } from './useLoad';
import { useRefresh } from './useOnReturn';

type ItemsOrState<Item> = { state: null; items: Item[] } | { state: LoadState; items: undefined };

export type Pages<Item> = Omit<PagesState<Item>, 'data'> &
  ItemsOrState<Item> & {
    hasMore: boolean;
    /** Requests the next page, or retries one that failed; never two at a time. */
    loadMore: () => Promise<void>;
    reload: () => Promise<void>;
    /** Changes the list locally, for instance after a confirmed write. */
    setItems: (update: (items: Item[]) => Item[]) => void;
  };

/**
 * A paged list: `usePages((page) => api.products({ page }), [filters], readPage)`.
 * Pages count from 1; `loaded` is the list so far, for servers that page by its length.
 */
export function usePages<Response, Item, Meta = unknown>(
  fetcher: (page: number, loaded: PageOf<Item>) => Promise<Response>,
  deps: readonly unknown[],
  parse: (response: Response) => PageOf<Item, Meta>,
  options: PagesOptions<Item> = {},
): Pages<Item> & { meta?: Meta } {
  const [pages] = useState(createPages<Response, Item>);
  const { data, ...loaded } = useStore(pages.store);
  useEffect(() => pages.update({ fetcher, parse, deps, ...options }));
  useEffect(() => pages.cancel, [pages]);
  useRefresh(pages);
  const { loadMore, reload, setItems } = pages;
  const meta = data?.meta as Meta | undefined;
  const common = { ...loaded, loadMore, reload, setItems, meta, hasMore: data?.more ?? false };
  const { state } = dataOrState({ data, ...loaded });
  return state
    ? { ...common, state, items: undefined }
    : { ...common, state, items: data?.items ?? [] };
}
