/** The pieces that are shown, page by page. The newest question wins, whatever answers come late. */
import { asFlag, asList, asNumber } from '@/net/reading';
import type { PortalResult } from '@/net/result';
import { stateOf, type PageState } from '@/screens/business';

import { readPiece, type PieceRecord } from '../piece';

export interface PieceList {
  pieces: readonly PieceRecord[];
  /** How many there are at the portal. */
  total: number;
  /** Whether this customer is shown prices. */
  prices: boolean;
  /** The first page is on its way. */
  loading: boolean;
  /** A further page is on its way. */
  growing: boolean;
  /** The next page failed; `more` tries it again. */
  stuck: boolean;
  /** Stands in place of the pieces. */
  state: PageState | null;
}

type Answer = PortalResult<'price_visible' | 'total' | 'products'>;

/** The ids that a list is restricted to; null for the whole stock. */
export type Ids = readonly number[] | null;

const EMPTY: PieceList = {
  pieces: [],
  total: 0,
  prices: false,
  loading: true,
  growing: false,
  stuck: false,
  state: null,
};

export function createPieceList(ask: (address: string) => Promise<Answer>) {
  let list = EMPTY;
  let address: string | null = null;
  let only: Ids = null;
  let newest = 0;
  // The portal may count pieces that it doesn't send.
  let isAtEnd = false;
  const listeners = new Set<() => void>();
  const show = (change: Partial<PieceList>) => {
    list = { ...list, ...change };
    for (const listener of [...listeners]) listener();
  };

  async function load(next: boolean) {
    const mine = ++newest;
    const before = next ? list.pieces : [];
    show(next ? { growing: true, stuck: false } : { loading: true, growing: false });
    const ids = only ? `&ids=${encodeURIComponent(only.join(',') || '-1')}` : '';
    const answer = await ask(`${address}${ids}&offset=${before.length}`);
    if (mine !== newest) return;

    const done = { loading: false, growing: false };
    const state = stateOf(answer);
    if (state) return show(next ? { ...done, stuck: true } : { ...done, state });
    const known = new Set(before.map(({ id }) => String(id)));
    // A piece may have moved on to this page since the last one was read.
    const fresh = asList(answer.products, readPiece).filter(({ id }) => !known.has(String(id)));
    isAtEnd = !fresh.length;
    show({
      ...done,
      state: null,
      stuck: false,
      prices: asFlag(answer.price_visible),
      total: asNumber(answer.total),
      pieces: [...before, ...fresh],
    });
  }

  return {
    read: () => list,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    /**
     * Shows the pieces of another address, or only those with certain ids; the last ones stay until
     * they are in. Pieces that were merely taken out leave at once, and the list stands still.
     */
    async open(next: string, ids: Ids) {
      if (next === address && String(ids) === String(only)) return;
      const rest = next === address ? withoutGone(list, only, ids) : null;
      address = next;
      only = ids;
      if (!rest) return load(false);
      newest++;
      show({ ...rest, growing: false });
    },
    reload: async () => void (address && (await load(false))),
    /** The next page, when the end of the list comes near. */
    async more() {
      const { loading, growing, stuck, state, pieces, total } = list;
      if (loading || growing || stuck || state || isAtEnd || pieces.length >= total) return;
      await load(true);
    },
    retryMore: () => load(true),
    /** Late answers are dropped from now on. */
    close() {
      newest++;
      address = null;
    },
  };
}

/** The list without the pieces that are no longer asked for; null when it takes more than that. */
function withoutGone({ pieces, total, loading, state }: PieceList, before: Ids, now: Ids) {
  if (!before || !now || loading || state) return null;
  const gone = before.filter((id) => !now.includes(id));
  const rest = pieces.filter(({ id }) => !gone.includes(Number(id)));
  const isAll = now.length + gone.length === before.length;
  if (!isAll || !rest.length || rest.length + gone.length !== pieces.length) return null;
  return { pieces: rest, total: total - gone.length };
}
