/** The stock filters, their query parameters and their chips. */
import { groupNumber } from '@/theme/money';
import type { ChipItem } from '@/ui/forms/Chip';

import type { FacetBase, FacetGroup } from './facets';

export interface StockFilters {
  cats: readonly string[];
  subs: readonly string[];
  colls: readonly string[];
  stones: readonly string[];
  metals: readonly string[];
  karats: readonly string[];
  price: string;
  /** '' for any piece, '1' with an image, '0' without. */
  photo: '' | '1' | '0';
  video: boolean;
  /** Carats, as typed. */
  diaMin: string;
  diaMax: string;
}

export const DEFAULT_STOCK_FILTERS: StockFilters = {
  cats: [],
  subs: [],
  colls: [],
  stones: [],
  metals: [],
  karats: [],
  price: '',
  photo: '1',
  video: false,
  diaMin: '',
  diaMax: '',
};

type ListField = 'cats' | 'subs' | 'colls' | 'stones' | 'metals' | 'karats';

/** The multi-select groups, in display order. */
export const OPTION_GROUPS: readonly { field: ListField; group: FacetGroup; title: string }[] = [
  { field: 'cats', group: 'categories', title: 'Category' },
  { field: 'subs', group: 'subcategories', title: 'Subcategory' },
  { field: 'colls', group: 'collections', title: 'Collection' },
  { field: 'stones', group: 'stones', title: 'Gemstone' },
  { field: 'metals', group: 'metals', title: 'Metal' },
  { field: 'karats', group: 'karats', title: 'Purity' },
];

/** In the currency of the portal. */
const PRICE_BUCKETS = [
  ['', 'Any price'],
  ['0-5000', 'Under 5,000'],
  ['5000-20000', '5,000 – 20,000'],
  ['20000-50000', '20,000 – 50,000'],
  ['50000-', '50,000 and above'],
  ['none', 'Price on request'],
] as const;

const IMAGE_CHOICES = [
  ['', 'Any'],
  ['1', 'With image'],
  ['0', 'Without image'],
] as const;

export const MEDIA_CHOICES = [
  ['', 'Any'],
  ['1', 'With video / 360°'],
] as const;

/** What the portal lets this customer filter on. */
export interface StockPermissions {
  priceOk: boolean;
  showImg: boolean;
}

// Matches nothing. Without an id, the filter would be dropped and all pieces shown.
const NO_MATCH_ID = '-1';

function idsOf(base: FacetBase | null, group: FacetGroup, selected: readonly string[]) {
  if (!selected.length) return '';
  const options = base?.[group].filter(({ key }) => selected.includes(key)) ?? [];
  const ids = new Set(options.flatMap((option) => option.ids.map(String)));
  return [...ids].join(',') || NO_MATCH_ID;
}

function priceRange(price: string) {
  if (price === 'none') return { price_on_request: '1' };
  const [price_min, price_max] = price.split('-');
  return { price_min, price_max };
}

/** The query parameters; `qs` drops the empty ones. */
export function filterParams(
  filters: StockFilters,
  base: FacetBase | null,
  allowed: StockPermissions,
): Record<string, string | undefined> {
  return {
    category: idsOf(base, 'categories', filters.cats),
    subcategory: idsOf(base, 'subcategories', filters.subs),
    collection: idsOf(base, 'collections', filters.colls),
    has_video: filters.video ? '1' : '',
    stone: filters.stones.join(','),
    gold_color: idsOf(base, 'metals', filters.metals),
    karat: idsOf(base, 'karats', filters.karats),
    ...(allowed.priceOk && priceRange(filters.price)),
    has_image: allowed.showImg ? filters.photo : '',
    dia_min: filters.diaMin,
    dia_max: filters.diaMax,
  };
}

export function activeFilterCount(filters: StockFilters, allowed: StockPermissions): number {
  const others = [
    filters.video,
    filters.price && allowed.priceOk,
    filters.photo !== '1' && allowed.showImg,
    filters.diaMin,
    filters.diaMax,
  ];
  const selected = OPTION_GROUPS.flatMap(({ field }) => filters[field]);
  return selected.length + others.filter(Boolean).length;
}

/** `live` holds the counts for the sheet's draft once loaded; `base` is the fallback. */
export interface Counts {
  base: FacetBase | null;
  live: FacetBase | null;
}

/** A group's chips: the options with matching pieces, and the selected ones. */
export function optionChips(
  { base, live }: Counts,
  group: FacetGroup,
  selected: readonly string[],
): ChipItem[] {
  if (!base) return [];
  const counted = (live ?? base)[group];
  return base[group].flatMap(({ key, name }): ChipItem[] => {
    const found = counted.find((option) => option.key === key);
    const count = found ? found.count : base.faceted ? 0 : null;
    return base.faceted && !count && !selected.includes(key) ? [] : [[key, name, count]];
  });
}

/** The count for a fixed choice; null when the portal sends none for its group. */
function countOf({ base, live }: Counts, group: FacetGroup, key: string) {
  const counted = (live ?? base)?.[group] ?? [];
  return counted.length ? (counted.find((option) => option.key === key)?.count ?? 0) : null;
}

export function priceChips(counts: Counts, selected: string): ChipItem[] {
  return PRICE_BUCKETS.flatMap(([key, label]): ChipItem[] => {
    if (!key) return [[key, label]];
    const count = countOf(counts, 'prices', key);
    const isOffered = key === selected || !counts.base?.prices.length || !!count;
    return isOffered ? [[key, label, count]] : [];
  });
}

export const imageChips = (counts: Counts): ChipItem<StockFilters['photo']>[] =>
  IMAGE_CHOICES.map(([key, label]) => [key, label, countOf(counts, 'images', key)]);

export const showLabel = (total: number | undefined) =>
  total === undefined
    ? 'Show pieces'
    : `Show ${groupNumber(total)} ${total === 1 ? 'piece' : 'pieces'}`;
