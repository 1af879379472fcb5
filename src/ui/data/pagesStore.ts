/** The state behind `usePages`: a list that loads page by page; a failed page can be retried. */
import { createStore, derive } from '@/lib/store';

import { createLoad, type Loaded, type LoadOptions } from './loadStore';
import { toFailure, unwrap } from './unwrap';

export interface PageOf<Item, Meta = unknown> {
  items: Item[];
  /** Whether the server has more after these. */
  more: boolean;
  /** What the latest page's response has besides its items, such as their total. */
  meta?: Meta;
}

interface LoadedPages<Item> extends PageOf<Item> {
  page: number;
}

interface NextPageState {
  loadingMore: boolean;
  /** Why the next page failed. */
  loadMoreError: string | null;
}

export type PagesState<Item> = Loaded<LoadedPages<Item>> & NextPageState;

export interface PagesOptions<Item> extends LoadOptions {
  /** Identifies an item, so that one that has moved to a later page is not listed twice. */
  idOf?: (item: Item) => unknown;
}

interface PagesRequest<Response, Item> extends PagesOptions<Item> {
  fetcher: (page: number, loaded: PageOf<Item>) => Promise<Response>;
  parse: (response: Response) => PageOf<Item>;
  deps: readonly unknown[];
}

const IDLE: NextPageState = { loadingMore: false, loadMoreError: null };

export function createPages<Response, Item>() {
  const load = createLoad<LoadedPages<Item>, LoadedPages<Item>>();
  const nextPage = createStore({ ...IDLE, isCurrent: (): boolean => false });
  let request: PagesRequest<Response, Item> | null = null;
  const none: LoadedPages<Item> = { page: 0, items: [], more: true };
  /** The list whose place the reload that is about to start keeps. */
  let place = none;
  // A reload discards the page that was on its way.
  const currentNextPage = () => (nextPage.get().isCurrent() ? nextPage.get() : IDLE);
  const store = derive<PagesState<Item>>([load.store, nextPage], () => {
    const loaded = load.store.get();
    const { loadingMore, loadMoreError } = currentNextPage();
    // A refresh may have brought the whole list meanwhile: then there is no page to try again.
    return { ...loaded, loadingMore, loadMoreError: loaded.data?.more ? loadMoreError : null };
  });

  async function loadPages({
    fetcher,
    parse,
    idOf,
    fallbackMessage,
  }: PagesRequest<Response, Item>) {
    const shown = place;
    const isLatest = load.watch();
    const first = await unwrap(fetcher(1, none), parse, fallbackMessage);
    let pages: LoadedPages<Item> = { ...first, page: 1 };
    const isShort = () => pages.page < shown.page && pages.items.length < shown.items.length;
    // The result is dropped if a newer request has started or the list has changed.
    const isWanted = () => isLatest() && load.store.get().data === shown;
    while (pages.more && isShort() && isWanted()) {
      const next = fetcher(pages.page + 1, pages);
      pages = append(pages, await unwrap(next, parse, fallbackMessage), idOf);
    }
    return pages;
  }

  /** Loads as much as is shown, so that the list keeps its place. */
  const keepingPlace = (reload: () => Promise<void>) => () => {
    place = load.store.get().data ?? none;
    void reload();
    place = none;
  };

  const refreshInPlace = keepingPlace(load.refresh);

  async function loadMore() {
    const { data, loading } = load.store.get();
    if (!request || !data?.more || loading || currentNextPage().loadingMore) return;
    const { fetcher, parse, idOf, fallbackMessage } = request;
    const isCurrent = load.watch();
    nextPage.set({ isCurrent, loadingMore: true, loadMoreError: null });
    let loadMoreError: string | null = null;
    try {
      const next = await unwrap(fetcher(data.page + 1, data), parse, fallbackMessage);
      if (!isCurrent()) return;
      if (load.store.get().data !== data) {
        // The list has changed meanwhile, and may go on elsewhere.
        nextPage.set({ ...IDLE, isCurrent });
        return await loadMore();
      }
      load.setData((pages) => append(pages, next, idOf));
    } catch (error) {
      loadMoreError = toFailure(error).message;
    }
    if (isCurrent()) nextPage.set({ isCurrent, loadingMore: false, loadMoreError });
  }

  return {
    store,
    loadMore,
    reload: load.reload,
    reloadInPlace: keepingPlace(load.reload),
    refresh() {
      // It would drop the next page, also if it then failed.
      if (!currentNextPage().loadingMore) refreshInPlace();
    },
    reloadForUser: keepingPlace(load.reloadForUser),
    cancel: load.cancel,
    setData: load.setData,
    setItems: (update: (items: Item[]) => Item[]) =>
      load.setData((pages) => ({ ...pages, items: update(pages.items) })),
    update(next: PagesRequest<Response, Item>) {
      request = next;
      load.update({ ...next, fetcher: () => loadPages(next), parse: (pages) => pages });
    },
  };
}

/** Skips items that are listed already; an empty page is the last one. */
function append<Item>(
  pages: LoadedPages<Item>,
  next: PageOf<Item>,
  idOf: (item: Item) => unknown = (item) => item,
): LoadedPages<Item> {
  const known = new Set(pages.items.map(idOf));
  return {
    page: pages.page + 1,
    items: [...pages.items, ...next.items.filter((item) => !known.has(idOf(item)))],
    more: next.more && next.items.length > 0,
    ...(next.meta !== undefined && { meta: next.meta }),
  };
}
