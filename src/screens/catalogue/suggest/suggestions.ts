/** What a server makes of the words typed so far, section by section. */
import { asId, asList, asNumber, asText, type Fields, type Id } from '@/net/reading';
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
  /** The filter that a suggestion stands for. */
  readonly group: string;
  readonly key: string;
}

interface Section {
  key: string;
  title: string;
  kind: 'design' | 'certificate' | 'filter' | 'term';
  icon: IconName;
}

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

export type SuggestSection = (typeof SUGGEST_SECTIONS)[number];

export interface SuggestionSet extends Readonly<
  Record<SuggestSection['key'], readonly Suggestion[]>
> {
  /** How many designs match. */
  total: number;
}

const amount = (value: unknown) => Math.max(0, asNumber(value));
/** Only texts: a code that comes as a number is none. */
const onlyText = (value: unknown) => (typeof value === 'string' ? value : '');

function readSuggestion(value: unknown): Suggestion | null {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return null;
  const sent = value as Fields;
  return {
    id: asId(sent.id),
    name: onlyText(sent.name),
    term: onlyText(sent.term),
    count: amount(sent.count),
    pieces: amount(sent.pieces),
    design_code: onlyText(sent.design_code),
    item_code: onlyText(sent.item_code),
    category_name: onlyText(sent.category_name),
    thumbnail: onlyText(sent.thumbnail),
    group: asText(sent.group),
    key: asText(sent.key),
  };
}

/** Null for an answer that holds no suggestions. */
export function normalizeSuggestions(answer: unknown): SuggestionSet | null {
  if (typeof answer !== 'object' || answer === null || Array.isArray(answer)) return null;
  const sent = answer as Fields;
  if (sent.success === false || sent.error || asNumber(sent._status) >= 400) return null;
  const lists = SUGGEST_SECTIONS.map(({ key }) => [key, asList(sent[key], readSuggestion)]);
  return { ...Object.fromEntries(lists), total: amount(sent.total) } as SuggestionSet;
}

export const isEmptySet = (set: SuggestionSet) =>
  SUGGEST_SECTIONS.every(({ key }) => !set[key].length);

/** The words that a suggestion searches for. */
export const termOf = ({ term, name }: Suggestion) => term || name;
