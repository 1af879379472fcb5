/** Parses search suggestions, section by section. */
import { asId, asList, asNumber, asText, firstFilled, type Fields, type Id } from '@/net/reading';
import type { IconName } from '@/ui/Icon';

export interface Suggestion {
  /** The piece that a design or a certificate opens. */
  readonly id: Id | null;
  readonly name: string;
  readonly term: string;
  readonly count: number;
  readonly pieces: number;
  readonly design_code: string;
  readonly item_code: string;
  readonly category_name: string;
  readonly thumbnail: string;
  /** The facet group and option key of a filter suggestion. */
  readonly group: string;
  readonly key: string;
}

interface Section {
  key: string;
  title: string;
  kind: 'design' | 'certificate' | 'filter' | 'term';
  icon: IconName;
}

/**
 * The order here is the order on the screen. Each key is also the name of the response field that
 * holds the section's entries, so renaming one stops its entries from being read.
 */
export const SUGGEST_SECTIONS = [
  { key: 'designs', title: 'Designs', kind: 'design', icon: 'diamond-outline' },
  { key: 'categories', title: 'Categories', kind: 'filter', icon: 'pricetag-outline' },
  { key: 'subcategories', title: 'Subcategories', kind: 'filter', icon: 'pricetag-outline' },
  { key: 'collections', title: 'Collections', kind: 'filter', icon: 'layers-outline' },
  { key: 'metals', title: 'Metal & purity', kind: 'filter', icon: 'ellipse-outline' },
  { key: 'gemstones', title: 'Gemstones', kind: 'term', icon: 'diamond-outline' },
  { key: 'shapes', title: 'Diamond & stone shape', kind: 'term', icon: 'shapes-outline' },
  { key: 'quality', title: 'Colour / clarity', kind: 'term', icon: 'color-filter-outline' },
  { key: 'certificates', title: 'Certificates', kind: 'certificate', icon: 'ribbon-outline' },
  { key: 'terms', title: 'Descriptions', kind: 'term', icon: 'search-outline' },
] as const satisfies readonly Section[];

/**
 * The union of the literal entries, so that checking `kind` or `key` narrows the rest.
 */
export type SuggestSection = (typeof SUGGEST_SECTIONS)[number];

export interface SuggestionSet extends Readonly<
  Record<SuggestSection['key'], readonly Suggestion[]>
> {
  /** The number of matching designs. */
  total: number;
}

/**
 * Never negative: '-4' gives 0 and '3' gives 3, while text such as 'many' gives 0.
 */
const asCount = (value: unknown) => Math.max(0, asNumber(value));
/** Unlike `asText`, returns '' for a number. */
const onlyText = (value: unknown) => (typeof value === 'string' ? value : '');

/**
 * Returns null for anything but a plain object, and asList then drops the entry. Missing fields
 * become '' or 0, so the rows needn't check for undefined.
 */
function readSuggestion(value: unknown): Suggestion | null {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return null;
  const fields = value as Fields;
  return {
    id: asId(firstFilled(fields, 'id', 'stock_id')),
    name: onlyText(fields.name),
    term: onlyText(fields.term),
    count: asCount(fields.count),
    pieces: asCount(fields.pieces),
    design_code: onlyText(fields.design_code),
    item_code: onlyText(fields.item_code),
    category_name: onlyText(fields.category_name),
    thumbnail: onlyText(fields.thumbnail),
    group: asText(fields.group),
    key: asText(fields.key),
  };
}

/** Returns null for a failed or malformed response. */
export function normalizeSuggestions(response: unknown): SuggestionSet | null {
  if (typeof response !== 'object' || response === null || Array.isArray(response)) return null;
  const fields = response as Fields;
  // An error can arrive as a success flag, an error field or an HTTP status in `_status`; any of
  // them is enough. A response without these fields passes.
  if (fields.success === false || fields.error || asNumber(fields._status) >= 400) return null;
  // Goes through every section, so a missing or malformed field still yields an empty list.
  // isEmptySet and the list component rely on that when they read `length`.
  const lists = SUGGEST_SECTIONS.map(({ key }) => [key, asList(fields[key], readSuggestion)]);
  return { ...Object.fromEntries(lists), total: asCount(fields.total) } as SuggestionSet;
}

/**
 * Looks at the sections only; a positive total without entries still counts as empty.
 */
export const isEmptySet = (set: SuggestionSet) =>
  SUGGEST_SECTIONS.every(({ key }) => !set[key].length);

/** The text that a suggestion searches for. */
export const termOf = ({ term, name }: Suggestion) => term || name;
