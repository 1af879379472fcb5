import { createLatest } from '@/lib/latest';
import { createTaskQueue } from '@/lib/queue';
import { createStore } from '@/lib/store';
import type { Id } from '@/net/reading';
import { scannedPiece } from '@/screens/staffPieces';

import { hasCode, searchRegister, searchStorefront, type Facets, type Filters } from './findPieces';
import type { CounterItem } from '../selection/selectionStore';

const DEBOUNCE_MS = 300;
/** Android runs five requests at a time, and one lookup can send several. */
const MAX_LOOKUPS = 3;

interface SearchState {
  text: string;
  filters: Filters;
  facets: Facets;
  results: CounterItem[];
  /** The text that `results` belong to. */
  searchedText: string;
  isSearching: boolean;
  hasSearched: boolean;
  error: string | null;
  isCut: boolean;
  isStale: boolean;
}

const IDLE = {
  results: [],
  searchedText: '',
  isSearching: false,
  hasSearched: false,
  error: null,
  isCut: false,
  isStale: false,
};

export const filterCount = (filters: Filters) => Object.values(filters).filter(Boolean).length;

export function createSearch(isRegister: () => boolean, formulaId: () => Id | undefined) {
  const state = createStore<SearchState>({ ...IDLE, text: '', filters: {}, facets: {} });
  const searches = createLatest();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const enqueue = createTaskQueue(MAX_LOOKUPS);

  /**
   * Submitted texts are queued, and looked up even if a newer search has started. If the text finds
   * nothing, the code at its end is looked up by itself; `foundBy` is the one that `pieces` are for.
   */
  async function lookUp(text: string, { code = text, isSubmitted = true } = {}) {
    // Left running, the timer would overtake a submitted search on a slow connection.
    clearTimeout(timer);
    const isLatest = searches.start();
    const { filters, facets: earlierFacets } = state.get();
    state.patch({ isSearching: true });
    const isDropped = () => !isSubmitted && !isLatest();
    const options = { filters, formulaId: formulaId(), isOvertaken: isDropped };
    const find = async (text: string) => {
      if (!isRegister()) return searchStorefront(text);
      if (isSubmitted && hasCode(text)) {
        // Includes unavailable and filtered-out pieces: without them, a piece with a similar code
        // could be taken for the scanned one.
        const found = await searchRegister(text, { ...options, filters: {}, all: true });
        const piece = scannedPiece(text, found.pieces);
        if (piece || found.error) return { ...found, pieces: piece ? [piece] : [] };
      }
      return searchRegister(text, options);
    };
    // Nobody types a tag's two codes or web address by hand, so what is behind another is complete.
    const first = /\||:\/\//.test(text) ? code : text;
    const found = await (isSubmitted ? enqueue(() => find(first)) : find(first));
    const foundBy = found.pieces.length || found.error ? first : code;
    const { pieces } = foundBy === first ? found : await enqueue(() => find(code));
    if (!isLatest()) return { pieces, foundBy, isOvertaken: true };
    state.patch({
      results: found.pieces,
      facets: found.facets ?? earlierFacets,
      error: found.error,
      isCut: !!found.isCut,
      isStale: !!found.isStale,
      searchedText: text.trim(),
      isSearching: false,
      hasSearched: true,
    });
    return { pieces, foundBy, isOvertaken: false };
  }

  /** Resolves with the pieces found, or with none if a newer search has started. */
  async function runSearch(text: string): Promise<CounterItem[]> {
    const { pieces, isOvertaken } = await lookUp(text, { isSubmitted: false });
    return isOvertaken ? [] : pieces;
  }

  function cancel() {
    clearTimeout(timer);
    searches.start();
  }

  function schedule() {
    clearTimeout(timer);
    const { text, filters } = state.get();
    if (text.trim() || (isRegister() && filterCount(filters))) {
      timer = setTimeout(() => void runSearch(text.trim()), DEBOUNCE_MS);
    } else {
      cancel();
      state.patch(IDLE);
    }
  }

  return {
    state,
    lookUp,
    runSearch,
    /** Resumes the search that closing the counter stopped; returns the function that stops it. */
    start() {
      schedule();
      return cancel;
    },
    setText(text: string) {
      if (text === state.get().text) return;
      state.patch({ text });
      schedule();
    },
    setFilters(filters: Filters) {
      state.patch({ filters });
      schedule();
    },
    /** Call it when prices may have changed, or when a scan has replaced the results. */
    repeat() {
      const text = state.get().text.trim();
      if (text) void runSearch(text);
    },
    /** Drops the results and searches again, in the other source after a change of mode. */
    restart() {
      cancel();
      state.patch(IDLE);
      schedule();
    },
  };
}
