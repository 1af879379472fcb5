import { createLatest } from '@/lib/latest';
import { createTaskQueue } from '@/lib/queue';
import { createStore } from '@/lib/store';
import type { Id } from '@/net/reading';

import {
  hasCode,
  searchRegister,
  searchStorefront,
  submittedPiece,
  type Facets,
  type Filters,
  type Found,
} from './findPieces';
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

  const options = () => ({ filters: state.get().filters, formulaId: formulaId() });

  async function findSubmitted(text: string): Promise<Found> {
    if (!isRegister()) return searchStorefront(text);
    if (hasCode(text)) {
      // Includes unavailable and filtered-out pieces: without them, a piece with a similar code
      // could be taken for the scanned one.
      const found = await searchRegister(text, { ...options(), filters: {}, all: true });
      const piece = submittedPiece(text, found);
      if (piece || found.error) return { ...found, pieces: piece ? [piece] : [] };
    }
    return searchRegister(text, options());
  }

  /** Returns a function that tells whether no newer search has started since. */
  function begin() {
    // Left running, the timer would overtake this search on a slow connection.
    clearTimeout(timer);
    state.patch({ isSearching: true });
    return searches.start();
  }

  /** Looks up a submitted text, also once a newer search has started. */
  async function lookUp(text: string) {
    const isLatest = begin();
    const found = await enqueue(() => findSubmitted(text));
    return { found, piece: submittedPiece(text, found), isLatest };
  }

  function showResults(text: string, found: Found) {
    state.patch({
      results: found.pieces,
      facets: found.facets ?? state.get().facets,
      error: found.error,
      isCut: !!found.isCut,
      isStale: !!found.isStale,
      searchedText: text.trim(),
      isSearching: false,
      hasSearched: true,
    });
  }

  /** Resolves with the pieces found, or with none if a newer search has started. */
  async function runSearch(text: string): Promise<CounterItem[]> {
    const isLatest = begin();
    const isOvertaken = () => !isLatest();
    const found = await (isRegister()
      ? searchRegister(text, { ...options(), isOvertaken })
      : searchStorefront(text));
    if (isOvertaken()) return [];
    showResults(text, found);
    return found.pieces;
  }

  function cancel() {
    clearTimeout(timer);
    searches.start();
  }

  function schedule() {
    clearTimeout(timer);
    const { text, filters } = state.get();
    if (text.trim() || (isRegister() && filterCount(filters))) {
      // A code can have come back into the search box by then.
      timer = setTimeout(() => void runSearch(state.get().text.trim()), DEBOUNCE_MS);
    } else {
      cancel();
      state.patch(IDLE);
    }
  }

  return {
    state,
    lookUp,
    runSearch,
    /** Puts a text that was looked up into the search box, above what was found. */
    show(text: string, found: Found) {
      state.patch({ text });
      // Another formula may have been chosen meanwhile.
      const hasOldPrices = found.pieces.some(({ pricedBy }) => pricedBy !== formulaId());
      if (hasOldPrices) void runSearch(text.trim());
      else showResults(text, found);
    },
    /** Resumes the search that closing the counter stopped; returns the function that stops it. */
    start() {
      schedule();
      return cancel;
    },
    setText(text: string) {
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
