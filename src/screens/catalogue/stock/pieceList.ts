/**
 * The stock list: `createPages` with what is special about the portal's stock. It has failure
 * states of its own, new pieces can move known ones to the next page, and pieces that leave the
 * saved ones are dropped without a request.
 */
import { derive } from '@/lib/store';
import { encodeComponent } from '@/lib/uri';
import { readPiece, type PieceRecord } from '@/net/piece';
import { asFlag, asList, asNumber } from '@/net/reading';
import { messageOf, type PortalResult } from '@/net/result';
import { stateOf, type PageState } from '@/screens/business';
import { createPages, type PageOf, type PagesState } from '@/ui/data/pagesStore';
import { Failure } from '@/ui/data/unwrap';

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

type Pieces = PageOf<PieceRecord>;

const NO_PIECES: readonly PieceRecord[] = [];
const NO_META = {
  total: 0,
  prices: false,
  /** How far new pieces have moved the next page down. */
  moved: 0,
};

/** What came with the latest pieces. */
const metaOf = (loaded?: Pieces) => (loaded?.meta ?? NO_META) as typeof NO_META;

export function createPieceList(fetcher: (url: string) => Promise<StockResponse>) {
  const pages = createPages<Pieces, PieceRecord>();
  let url: string | null = null;
  let onlyIds: Ids = null;
  let choice = '';

  let state: PageState | null = null;
  const store = derive([pages.store], (): PieceList => {
    const { data, loading, loadingMore, loadMoreError, error, errorResponse } = pages.store.get();
    // A failure stays until the list has loaded.
    if (!loading) state = error === null ? null : stateOf(errorResponse as StockResponse);
    const { total, prices } = metaOf(data);
    return {
      pieces: data?.items ?? NO_PIECES,
      total,
      prices,
      loading,
      loadingMore,
      loadMoreFailed: loadMoreError !== null,
      state,
    };
  });

  /** New pieces can have moved known ones to the next page; it's then requested further down. */
  async function fetchNext(_page: number, loaded: Pieces): Promise<Pieces> {
    const ids = onlyIds ? `&ids=${encodeComponent(onlyIds.join(',') || '-1')}` : '';
    const list = `${url}${ids}`;
    const shown = loaded.items;
    let { moved } = metaOf(loaded);
    let passed = NO_PIECES;
    for (;;) {
      const response = await fetcher(`${list}&offset=${shown.length + moved}`);
      if (stateOf(response)) throw new Failure(messageOf(response), response);
      const page = asList(response.products, readPiece);
      const items = without(shown, page);
      const known = without(passed, page);
      if (items.length || !known.length) {
        const total = asNumber(response.total);
        // `total` alone can't tell, because the portal may count pieces that it doesn't send.
        const more = items.length > 0 && shown.length + items.length < total;
        return { items, more, meta: { total, prices: asFlag(response.price_visible), moved } };
      }
      moved += known.length;
      passed = [...passed, ...known];
    }
  }

  return {
    store,
    /**
     * Loads another URL or set of ids, keeping the current pieces until the response arrives.
     * Unless the customer's choice has changed too, it loads as many pieces as are shown.
     * If ids were only removed, their pieces are dropped at once, without a request.
     */
    open(next: string, ids: Ids, nextChoice = '') {
      const keepsPlace = nextChoice === choice;
      choice = nextChoice;
      if (next === url && String(ids) === String(onlyIds)) return;
      const rest = next === url ? withoutRemoved(pages.store.get(), onlyIds, ids) : null;
      const isFirst = url === null;
      url = next;
      onlyIds = ids;
      if (isFirst) pages.update({ fetcher: fetchNext, parse: (page) => page, deps: [] });
      else if (rest) pages.setData((data) => ({ ...data, ...rest }));
      else if (keepsPlace) pages.reloadInPlace();
      else void pages.reload();
    },
    reload: pages.reload,
    reloadForUser: pages.reload,
    /** A failure stays until the user tries again. */
    refresh() {
      if (!store.get().state) pages.refresh();
    },
    async loadMore() {
      if (!store.get().loadMoreFailed) await pages.loadMore();
    },
    retryMore: pages.loadMore,
    /** Ignores pending responses from now on. */
    close() {
      pages.cancel();
      url = null;
    },
  };
}

/** The pieces of `page` that are not known yet. */
function without(known: readonly PieceRecord[], page: readonly PieceRecord[]) {
  const ids = new Set(known.map(({ id }) => String(id)));
  return page.filter(({ id }) => !ids.has(String(id)));
}

/** The list without the removed ids; null if the change needs a request. */
function withoutRemoved(
  { data, loading, error }: PagesState<PieceRecord>,
  before: Ids,
  now: Ids,
): Pieces | null {
  if (!data || !before || !now || loading || error !== null) return null;
  const removed = before.filter((id) => !now.includes(id));
  const items = data.items.filter(({ id }) => !removed.includes(Number(id)));
  const onlyRemovals = now.length + removed.length === before.length;
  if (!onlyRemovals || items.length + removed.length !== data.items.length) return null;
  const meta = metaOf(data);
  const total = meta.total - removed.length;
  return items.length || total <= 0 ? { ...data, items, meta: { ...meta, total } } : null;
}
