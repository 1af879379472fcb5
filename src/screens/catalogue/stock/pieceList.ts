/**
 * The stock list's paging store; the newest request wins.
 *
 * Not a model for new lists: use `usePages` with `PagedList`. This one exists because the stock
 * shows the portal's own failure states and drops unsaved pieces without refetching.
 */
import { isStale } from '@/lib/dates';
import { createLatest } from '@/lib/latest';
import { createStore } from '@/lib/store';
import { encodeComponent } from '@/lib/uri';
import { readPiece, type PieceRecord } from '@/net/piece';
import { asFlag, asList, asNumber } from '@/net/reading';
import type { PortalResult } from '@/net/result';
import { stateOf, type PageState } from '@/screens/business';

export interface PieceList {
  pieces: readonly PieceRecord[];
  /** The number of matching pieces at the portal. */
  total: number;
  /** Whether this customer is shown prices. */
  prices: boolean;
  /** The first page is loading. */
  loading: boolean;
  loadingMore: boolean;
  /** The next page failed; `retryMore` requests it again. */
  loadMoreFailed: boolean;
  /** A failure to show instead of the pieces. */
  state: PageState | null;
}

type StockResponse = PortalResult<'price_visible' | 'total' | 'products'>;

/** The ids that a list is restricted to; null for the whole stock. */
export type Ids = readonly number[] | null;

const EMPTY: PieceList = {
  pieces: [],
  total: 0,
  prices: false,
  loading: true,
  loadingMore: false,
  loadMoreFailed: false,
  state: null,
};

export function createPieceList(fetcher: (url: string) => Promise<StockResponse>) {
  const store = createStore(EMPTY);
  let url: string | null = null;
  let onlyIds: Ids = null;
  let choice = '';
  const requests = createLatest();
  // `total` can't tell, because the portal may count pieces that it doesn't send.
  let isAtEnd = false;
  /** How far new pieces have moved the next page down. */
  let moved = 0;
  let loadedAt = 0;

  function request(offset: number) {
    const ids = onlyIds ? `&ids=${encodeComponent(onlyIds.join(',') || '-1')}` : '';
    return fetcher(`${url}${ids}&offset=${offset}`);
  }

  /** New pieces can have moved known ones to the next page; it's then requested further down. */
  async function requestNext(before: readonly PieceRecord[], isLatest: () => boolean) {
    if (!before.length) moved = 0;
    let passed: readonly PieceRecord[] = [];
    for (;;) {
      const response = await request(before.length + moved);
      if (!isLatest() || stateOf(response) || append(before, response).length > before.length)
        return response;
      const known = append(passed, response);
      // The end: the page is empty, or the portal repeats itself.
      if (known.length === passed.length) return response;
      moved += known.length - passed.length;
      passed = known;
    }
  }

  /** Adds pages to `before` until there are `count` pieces; null if a newer request has started. */
  async function fetchPages(before: readonly PieceRecord[], count = 0) {
    const isLatest = requests.start();
    for (;;) {
      const response = await requestNext(before, isLatest);
      if (!isLatest()) return null;
      const state = stateOf(response);
      const pieces = state ? before : append(before, response);
      if (pieces.length === before.length || pieces.length >= count)
        return { before, response, state };
      before = pieces;
    }
  }

  async function load(next: boolean, count = 0) {
    store.patch(
      next ? { loadingMore: true, loadMoreFailed: false } : { loading: true, loadingMore: false },
    );
    const loaded = await fetchPages(next ? store.get().pieces : [], count);
    if (!loaded) return;

    const { before, response, state } = loaded;
    const done = { loading: false, loadingMore: false };
    if (state) return store.patch(next ? { ...done, loadMoreFailed: true } : { ...done, state });
    if (!next) loadedAt = Date.now();
    show(before, response);
  }

  const reload = async () => void (url && (await load(false)));

  /** Reloads old pieces, as many as were shown, so that the scroll position stays valid. */
  async function refresh() {
    const { pieces, loading, loadingMore, state } = store.get();
    if (!url || loading || loadingMore || state || !isStale(loadedAt)) return;
    const started = Date.now();
    const loaded = await fetchPages([], pieces.length);
    // After a failure, the old pieces stay until the next refresh.
    if (!loaded || loaded.state) return;
    loadedAt = started;
    show(loaded.before, loaded.response);
  }

  function show(before: readonly PieceRecord[], response: StockResponse) {
    const pieces = append(before, response);
    isAtEnd = pieces.length === before.length;
    store.patch({
      loading: false,
      loadingMore: false,
      state: null,
      loadMoreFailed: false,
      prices: asFlag(response.price_visible),
      total: asNumber(response.total),
      pieces,
    });
  }

  return {
    store,
    /**
     * Loads another URL or set of ids, keeping the current pieces until the response arrives.
     * Unless the customer's choice has changed too, it loads as many pieces as are shown.
     * If ids were only removed, their pieces are dropped at once, without a request.
     */
    async open(next: string, ids: Ids, nextChoice = '') {
      const count = nextChoice === choice ? store.get().pieces.length : 0;
      choice = nextChoice;
      if (next === url && String(ids) === String(onlyIds)) return;
      const rest = next === url ? withoutRemoved(store.get(), onlyIds, ids) : null;
      url = next;
      onlyIds = ids;
      if (!rest) return load(false, count);
      requests.start();
      store.patch({ ...rest, loadingMore: false });
    },
    reload,
    refresh,
    reloadForUser: reload,
    async loadMore() {
      const { loading, loadingMore, loadMoreFailed, state, pieces, total } = store.get();
      if (loading || loadingMore || loadMoreFailed || state || isAtEnd || pieces.length >= total)
        return;
      await load(true);
    },
    retryMore: () => load(true),
    /** Ignores pending responses from now on. */
    close() {
      requests.start();
      url = null;
    },
  };
}

/** Skips known pieces: one may have moved to this page after the last one was loaded. */
function append(before: readonly PieceRecord[], { products }: StockResponse) {
  const known = new Set(before.map(({ id }) => String(id)));
  return [...before, ...asList(products, readPiece).filter(({ id }) => !known.has(String(id)))];
}

/** The list without the removed ids; null if the change needs a request. */
function withoutRemoved({ pieces, total, loading, state }: PieceList, before: Ids, now: Ids) {
  if (!before || !now || loading || state) return null;
  const removed = before.filter((id) => !now.includes(id));
  const rest = pieces.filter(({ id }) => !removed.includes(Number(id)));
  const onlyRemovals = now.length + removed.length === before.length;
  if (!onlyRemovals || rest.length + removed.length !== pieces.length) return null;
  const left = total - removed.length;
  return rest.length || left <= 0 ? { pieces: rest, total: left } : null;
}
