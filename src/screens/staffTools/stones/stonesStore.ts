/** Loads the pieces with documents from the server's list, else by searching the catalogue. */
import { createLatest } from '@/lib/latest';
import { createStore } from '@/lib/store';
import { asList, asNumber, asRecord, asText, firstFilled, type Fields } from '@/net/reading';
import { messageOf, type ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { requestAll } from '@/net/storefront/requestAll';

import { readCertifiedPiece, sweptPiece, type CertifiedPiece } from './certifiedPiece';

/**
 * Also the sign of the end: a page with fewer products than this is taken as the last.
 */
const PAGE_SIZE = 200;
/**
 * Bounds the search when neither a total nor a short page ends it. The offset itself is still
 * requested, which makes at most 61 pages.
 */
const LAST_OFFSET = 12_000;

interface StonesState {
  rows: readonly CertifiedPiece[];
  isLoading: boolean;
  /** The first load has ended. */
  hasLoaded: boolean;
  /** While the catalogue is being searched. `total` is 0 when unknown. */
  progress: { seen: number; total: number } | null;
  /** Why a request for the catalogue failed, so that pieces may be missing. */
  error: string | null;
}

export function createStones() {
  // Loading is true from the start, so that a screen drawn before load() runs doesn't claim that
  // there are no stones.
  const state = createStore<StonesState>({
    rows: [],
    isLoading: true,
    hasLoaded: false,
    progress: null,
    error: null,
  });
  // Shared by load() and cancel(): a new start makes the check held by an earlier load return
  // false.
  const loads = createLatest();

  async function sweep(isLatest: () => boolean) {
    // Records a failure without stopping the search, so that the rows found remain. A later
    // failure replaces the message of an earlier one.
    const noteFailure = (response: ApiResult<never>) => {
      if (response.success !== false || !isLatest()) return;
      state.patch({ error: messageOf(response, 'Something went wrong. Please try again.') });
    };

    // Asks for the counts of a whole page at once, then for the documents of those pieces with a
    // count above 0. A page of 200 with 3 such pieces takes 1 + 3 requests.
    async function withDocuments(products: Map<string, Fields>) {
      if (!products.size) return [];
      const response = await api.itemCertCounts([...products.keys()]);
      noteFailure(response);
      if (!isLatest()) return [];
      const counts = asRecord(response.counts);
      const certified = [...products].filter(([ref]) => asNumber(counts[ref]) > 0);
      const responses = await requestAll(certified, ([ref]) => api.itemCerts(ref));
      responses.forEach(noteFailure);
      // Pairs pieces with answers by position, so the answers must be in the order of the
      // certified pieces.
      const rows = certified.map(([ref, product], index) =>
        sweptPiece(ref, product, responses[index]?.certificates),
      );
      // A piece may have a count and still come back without certificates.
      return rows.filter(({ certs }) => certs.length);
    }

    // References met on any page so far. A product repeated on a later page would otherwise give
    // two rows with the same list key.
    const known = new Set<string>();
    let seen = 0;
    for (let offset = 0; offset <= LAST_OFFSET; offset += PAGE_SIZE) {
      const response = await api.products({ limit: PAGE_SIZE, offset });
      noteFailure(response);
      const page = asList(firstFilled(response, 'products', 'data'), asRecord);
      if (!isLatest() || !page.length) return;
      const total = asNumber(response.total);
      seen += page.length;
      state.patch({ progress: { seen, total } });

      // Products without an id are left out, and a repeat within the page is caught too, as its
      // reference is noted at once.
      const fresh = new Map<string, Fields>();
      for (const product of page) {
        const ref = asText(product.id);
        if (ref && !known.has(ref)) fresh.set(ref, product);
        known.add(ref);
      }
      const found = await withDocuments(fresh);
      // Checked again after the wait; otherwise an outdated search would add its rows to those of
      // a newer load.
      if (!isLatest()) return;
      state.patch({ rows: [...state.get().rows, ...found] });
      // An unknown total is 0 and is ignored here, leaving the short page as the sign.
      if (page.length < PAGE_SIZE || (total && offset + PAGE_SIZE >= total)) return;
    }
  }

  return {
    state,
    cancel: () => void loads.start(),
    async load() {
      const isLatest = loads.start();
      state.patch({ rows: [], error: null, progress: null, isLoading: true });
      const { success, pieces } = await api.certifiedStones({ limit: PAGE_SIZE });
      if (!isLatest()) return;
      // An empty list is a valid answer and doesn't start the catalogue search; a refusal or an
      // answer without a list does.
      if (success && Array.isArray(pieces))
        state.patch({ rows: asList(pieces, readCertifiedPiece) });
      else await sweep(isLatest);
      // An overtaken load must leave these fields alone, or it would end the newer load's spinner
      // and progress.
      if (isLatest()) state.patch({ isLoading: false, hasLoaded: true, progress: null });
    },
  };
}
