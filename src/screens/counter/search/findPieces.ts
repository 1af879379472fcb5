/** Searches the storefront's exhibition catalogue or the register. */
import { asId, asList, asNumber, asRecord, firstFilled, firstText, type Id } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { isLost } from '@/net/storefront/requestAll';
import {
  distinctCodes,
  exactFirst,
  exactPiece,
  normalizeScanCode,
  readExhibitionItem,
  readRegisterPiece,
  registerItem,
  scannedPiece,
} from '@/screens/staffPieces';
import { failureOf } from '@/ui/data/unwrap';

import type { CounterItem } from '../selection/selectionStore';

const LIMIT = 30;
/** The storefront sends no more than this, and doesn't say when it has more. */
const STOREFRONT_LIMIT = 40;
const SEARCH_FAILED = 'The search failed. Please try again.';

export type FilterName = 'categoria' | 'ubicazione' | 'serie' | 'year';
export type Filters = Partial<Record<FilterName, string>>;

export interface FacetOption {
  value: string;
  label: string;
  count: number | null;
}
export type Facets = Partial<Record<FilterName, FacetOption[]>>;

export interface Found {
  pieces: CounterItem[];
  /** Why a request was lost, although others may have found pieces, or why all found none. */
  error: string | null;
  /** The server has more than it sent. */
  isCut?: boolean;
  /** From a saved copy, because the register can't be reached. */
  isStale?: boolean;
  facets?: Facets;
}

/** Codes have a digit. Other texts are words: no piece is picked for having that exact name. */
export const hasCode = (text: string) => /\d/.test(text);

/** The piece that a submitted text names. For a word, it must be the only one found. */
export function submittedPiece(text: string, { pieces, error }: Found): CounterItem | null {
  const isCode = hasCode(text);
  // What a lost request would have found can be the piece, so only the exact code counts.
  if (error) return isCode ? exactPiece(normalizeScanCode(text).primary, pieces) : null;
  return isCode || pieces.length === 1 ? scannedPiece(text, pieces) : null;
}

export const normFacet = (list: unknown): FacetOption[] =>
  asList(list, (entry) => {
    const option = asRecord(entry);
    const identity = asId(
      typeof entry === 'object' ? firstFilled(option, 'id', 'value', 'name') : entry,
    );
    if (identity === null) return null;
    return {
      value: String(identity),
      label: firstText(option, 'name', 'label') || String(identity),
      count: asNumber(option.count, null),
    };
  });

export async function searchStorefront(text: string): Promise<Found> {
  const response = await api.exhibitionProducts(text);
  if (!response.success) return { pieces: [], error: messageOf(response, SEARCH_FAILED) };
  const items = asList(response.items, readExhibitionItem);
  return {
    pieces: items.map((item) => ({ ...item, fromRegister: false })),
    error: null,
    isCut: items.length >= STOREFRONT_LIMIT,
  };
}

interface RegisterSearch {
  filters: Filters;
  formulaId?: Id;
  /** Also those that aren't available. */
  all?: boolean;
  /** Returns true once a newer search has started; no further requests are sent then. */
  isOvertaken?: () => boolean;
}

/** Looks for the text as typed, then for the other forms that its code may be filed under. */
export async function searchRegister(
  text: string,
  { filters, formulaId, all: wantsAll = false, isOvertaken = () => false }: RegisterSearch,
): Promise<Found> {
  const { primary, alternates } = normalizeScanCode(text);
  const [typed = '', ...others] = distinctCodes([text.trim(), primary, ...alternates]);
  const ask = (q: string, all = wantsAll) =>
    api.hvOggettiSearch(q, LIMIT, formulaId, { ...filters, all });

  let first = await ask(typed);
  if (!asList(first.data).length && !wantsAll && !isOvertaken()) first = await ask(typed, true);
  const further = isOvertaken() ? [] : await Promise.all(others.map((code) => ask(code)));

  const responses = [first, ...further];
  const merged = new Map<string, ReturnType<typeof readRegisterPiece>>();
  for (const response of responses) {
    if (merged.size >= LIMIT) break;
    for (const row of asList(response.data, readRegisterPiece)) {
      if (!merged.has(String(row.id))) merged.set(String(row.id), row);
    }
  }
  const pieces = exactFirst(text.trim(), [...merged.values()]).flatMap((row) => {
    const item = registerItem(row);
    return item ? [{ ...item, fromRegister: true, pricedBy: formulaId }] : [];
  });
  // A refusal, such as "not found" for one form of the code, is an answer if another form is found.
  const failed = pieces.length ? responses.filter(isLost) : responses;
  const failure = failed.map((response) => failureOf(response, SEARCH_FAILED)).find(Boolean);
  return {
    pieces,
    error: failure ?? null,
    isCut: asList(first.data).length >= LIMIT,
    isStale: responses.some(({ stale }) => stale === true),
    facets: {
      categoria: normFacet(first.categorie_disponibili),
      ubicazione: normFacet(first.ubicazioni_disponibili),
      serie: normFacet(first.serie_disponibili),
      year: normFacet(first.anni_disponibili),
    },
  };
}
