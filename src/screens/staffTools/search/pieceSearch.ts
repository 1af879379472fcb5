/** A search for pieces as staff type or scan, with the number of certificates of each. */
import { useEffect, useState } from 'react';

import { onSignIn } from '@/context/reloadEvents';
import { createLatest } from '@/lib/latest';
import { createStore } from '@/lib/store';
import { asNumber, asRecord, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import type { ExhibitionItem } from '@/screens/staffPieces';
import { useOnReturn } from '@/ui/data/useOnReturn';

const TYPING_DELAY_MS = 300;

/** The maximum number of results. The servers don't say whether they have more. */
export const MAX_FOUND = 40;

export interface Found<Piece> {
  pieces: Piece[];
  /** Why nothing was found, when a failure is the reason. */
  error: string | null;
  /** The server may have more. */
  isCut?: boolean;
  /** From the server's copy of the register, which can't be reached. */
  isStale?: boolean;
}

export type Finder<Piece> = (text: string) => Promise<Found<Piece>>;

/** The result of searching a scanned code. */
export interface Scanned<Piece> {
  /** The piece found; null if there are none or several. */
  piece: Piece | null;
  /** False if another tag has been scanned or another text typed since. */
  isCurrent: boolean;
}

interface SearchState<Piece> extends Found<Piece> {
  text: string;
  /** Also while the search waits for the typing to pause. */
  isSearching: boolean;
  /** By piece id. */
  counts: Readonly<Record<Id, number>>;
}

export function createPieceSearch<Piece extends ExhibitionItem>(find: Finder<Piece>) {
  const state = createStore<SearchState<Piece>>({
    text: '',
    pieces: [],
    error: null,
    isSearching: false,
    counts: {},
  });
  let timer: ReturnType<typeof setTimeout> | undefined;
  const searches = createLatest();

  function cancel() {
    clearTimeout(timer);
    searches.start();
  }

  const mergeCounts = (counts: Record<Id, number>) =>
    state.patch({ counts: { ...state.get().counts, ...counts } });

  async function loadCounts(pieces: Piece[]) {
    const refs = pieces.map(({ id }) => String(id));
    const response = await api.itemCertCounts(refs);
    if (!response.success) return;
    // The server may leave out a piece whose last certificate has been removed.
    const counts = asRecord(response.counts);
    mergeCounts(Object.fromEntries(refs.map((ref) => [ref, asNumber(counts[ref])])));
  }

  /** Searches without delay. The results are shown unless another search has started since. */
  async function searchNow(typed: string) {
    cancel();
    const isLatest = searches.watch();
    const text = typed.trim();
    state.patch({
      text: typed,
      error: null,
      isCut: false,
      isStale: false,
      isSearching: !!text,
      ...(!text && { pieces: [] }),
    });
    if (!text) return { pieces: [], isOvertaken: false };
    const found = await find(text);
    if (!isLatest()) return { pieces: found.pieces, isOvertaken: true };
    state.patch({ ...found, isSearching: false });
    if (found.pieces.length) void loadCounts(found.pieces);
    return { pieces: found.pieces, isOvertaken: false };
  }

  return {
    state,
    cancel,
    setText(text: string) {
      if (!text.trim()) return void searchNow(text);
      cancel();
      state.patch({ text, isSearching: true });
      timer = setTimeout(() => void searchNow(text), TYPING_DELAY_MS);
    },
    repeat: () => void searchNow(state.get().text),
    async searchCode(code: string): Promise<Scanned<Piece>> {
      const { pieces, isOvertaken } = await searchNow(code);
      const isCurrent = state.get().text === code;
      // If the same tag is scanned twice in a row, only the second scan counts.
      const isRepeated = isOvertaken && isCurrent;
      return { piece: (!isRepeated && pieces.length === 1 && pieces[0]) || null, isCurrent };
    },
    raiseCount: (id: Id) => mergeCounts({ [id]: (state.get().counts[id] ?? 0) + 1 }),
  };
}

export type PieceSearch<Piece extends ExhibitionItem> = ReturnType<typeof createPieceSearch<Piece>>;

export function usePieceSearch<Piece extends ExhibitionItem>(find: Finder<Piece>) {
  const [search] = useState(() => createPieceSearch(find));
  useEffect(() => search.cancel, [search]);
  useEffect(() => onSignIn(search.repeat), [search]);
  useOnReturn(search.repeat);
  return search;
}
