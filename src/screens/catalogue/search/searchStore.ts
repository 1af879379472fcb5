/** The search screen's state. It searches by text or by photo, and the newest search wins. */
import { isBizMenuOn } from '@/context/portal/bizMenu';
import { searchExecuted } from '@/diagnostics/analytics';
import { isStale } from '@/lib/dates';
import { createLatest } from '@/lib/latest';
import { createStore } from '@/lib/store';
import { readShopPiece, type PieceRecord } from '@/net/piece';
import { asList, asNumber, asRecord, firstFilled, firstText, type Fields } from '@/net/reading';
import { api } from '@/net/storefront';
import type { PickedImage } from '@/platform/mediaTypes';
import { toFailure, unwrap } from '@/ui/data/unwrap';

import { distinctPieces } from '../grid/distinct';

const DEBOUNCE_MS = 350;
const MIN_LENGTH = 2;

export const isSearchable = (text: string) => text.trim().length >= MIN_LENGTH;

/** `similarity` is a percentage; only photo searches return it. */
export interface SearchResult extends PieceRecord {
  readonly similarity?: number;
}

type Photo = Pick<PickedImage, 'uri' | 'name' | 'mime'>;

interface SearchState {
  text: string;
  /** Set while the results are those of a photo. */
  photo: Photo | null;
  results: SearchResult[];
  /** The term or the photo that `results` belong to. */
  searched: string;
  loading: boolean;
  error: string | null;
}

const readResults = (response: Fields) =>
  asList(firstFilled(response, 'suggestions', 'products'), readShopPiece);

function readMatch(value: unknown): SearchResult | null {
  const match = asRecord(value);
  const piece = readShopPiece({ ...match, name: firstText(match, 'name', 'item_code') });
  if (!piece) return null;
  return {
    ...piece,
    // The photo search knows only list prices, and trade customers have their own.
    price: isBizMenuOn() ? null : piece.price,
    similarity: asNumber(match.similarity, null) ?? undefined,
  };
}

const IDLE = { photo: null, results: [], searched: '', loading: false, error: null };

const findTerm = (term: string) => unwrap(api.search(term), readResults);
const findPhoto = ({ uri, name, mime }: Photo) =>
  unwrap(api.visualSearch(uri, name || undefined, mime || undefined), ({ matches }) =>
    asList(matches, readMatch),
  );

export function createSearch(initialText: string) {
  const store = createStore<SearchState>({
    ...IDLE,
    text: initialText,
    loading: isSearchable(initialText),
  });
  let timer: ReturnType<typeof setTimeout> | undefined;
  const requests = createLatest();
  let loadedAt = 0;
  let lastSearch: { term: string; count: number; ms: number; corr?: string } | null = null;
  /** A picked term is recorded as soon as its results arrive. */
  let pendingPick: string | null = null;

  function cancel() {
    clearTimeout(timer);
    requests.start();
  }

  /** Resolves with null if the request failed or was overtaken. */
  async function load(searched: string, request: Promise<SearchResult[]>) {
    const isLatest = requests.watch();
    const outcome = await request.then(
      (results) => ({ results: distinctPieces(results), error: null }),
      (error: unknown) => ({ results: [], error: toFailure(error).message }),
    );
    if (!isLatest()) return null;
    loadedAt = Date.now();
    store.patch({ ...outcome, searched, loading: false });
    return outcome.error === null ? outcome.results : null;
  }

  /** Records the search once, if its results have arrived; returns its correlation id. */
  function record(trigger = 'submit') {
    if (lastSearch?.term !== store.get().text.trim()) return undefined;
    const { term, count, ms } = lastSearch;
    lastSearch.corr ??= searchExecuted(term, { trigger, resultCount: count, responseMs: ms });
    return lastSearch.corr;
  }

  async function searchTerm(term: string) {
    const started = Date.now();
    const results = await load(term, findTerm(term));
    if (!results) return;
    lastSearch = { term, count: results.length, ms: Date.now() - started };
    if (pendingPick !== term) return;
    pendingPick = null;
    record('suggestion');
  }

  function searchText(text: string) {
    if (!isSearchable(text) && store.get().photo) return store.patch({ text });
    cancel();
    if (!isSearchable(text)) return store.patch({ ...IDLE, text });
    store.patch({ text, photo: null, loading: true, error: null });
    timer = setTimeout(() => void searchTerm(text.trim()), DEBOUNCE_MS);
  }

  function searchPhoto(photo: Photo) {
    cancel();
    store.patch({ ...IDLE, text: '', photo, loading: true });
    void load(photo.uri, findPhoto(photo));
  }

  function retry() {
    const { photo, text } = store.get();
    if (photo) searchPhoto(photo);
    else searchText(text);
  }

  /** Searches again after a sign-in, because prices depend on the user. */
  function reloadForUser() {
    const { loading, error } = store.get();
    if (loading || error !== null) retry();
    else void replaceResults();
  }

  /** Updates old results, because prices change from day to day. */
  const refresh = async () => void (isStale(loadedAt) && (await replaceResults()));

  async function replaceResults() {
    const { photo, searched, results, loading } = store.get();
    if (loading || !results.length) return;
    const isLatest = requests.watch();
    const fresh = await (photo ? findPhoto(photo) : findTerm(searched)).catch(() => null);
    if (!fresh || !isLatest()) return;
    loadedAt = Date.now();
    store.patch({ results: distinctPieces(fresh) });
  }

  return {
    store,
    record,
    retry,
    refresh,
    reloadForUser,
    searchText,
    searchPhoto,
    /** Searches for the initial text; returns the function that stops all searching. */
    start() {
      searchText(store.get().text);
      return cancel;
    },
    pick(term: string) {
      pendingPick = term.trim();
      if (term !== store.get().text) searchText(term);
    },
    exitVisual() {
      cancel();
      store.patch(IDLE);
    },
  };
}
