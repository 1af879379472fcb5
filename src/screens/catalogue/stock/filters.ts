/** The filters that a person sets on the stock, and how a query tells the portal of them. */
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
  /** Any image, with one, without one. */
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

/** The groups of which several options can be chosen, in the order they are shown in. */
export const OPTION_GROUPS: readonly { field: ListField; group: FacetGroup; title: string }[] = [
  { field: 'cats', group: 'categories', title: 'Category' },
  { field: 'subs', group: 'subcategories', title: 'Subcategory' },
  { field: 'colls', group: 'collections', title: 'Collection' },
  { field: 'stones', group: 'stones', title: 'Gemstone' },
  { field: 'metals', group: 'metals', title: 'Metal' },
  { field: 'karats', group: 'karats', title: 'Purity' },
];

/** In the currency of the portal. */
export const PRICE_BUCKETS = [
  ['', 'Any price'],
  ['0-5000', 'Under 5,000'],
  ['5000-20000', '5,000 – 20,000'],
  ['20000-50000', '20,000 – 50,000'],
  ['50000-', '50,000 and above'],
  ['none', 'Price on request'],
] as const;

export const IMAGE_CHOICES = [
  ['', 'Any'],
  ['1', 'With image'],
  ['0', 'Without image'],
] as const;

export const MEDIA_CHOICES = [
  ['', 'Any'],
  ['1', 'With video / 360°'],
] as const;

/** What the portal lets this customer filter on. */
export interface Allowed {
  prices: boolean;
  images: boolean;
}

// Matches nothing: a choice that can't be told to the portal must not widen the list.
const NOTHING = '-1';

function idsOf(base: FacetBase | null, group: FacetGroup, chosen: readonly string[]) {
  if (!chosen.length) return '';
  const options = base?.[group].filter(({ key }) => chosen.includes(key)) ?? [];
  const ids = new Set(options.flatMap((option) => option.ids.map(String)));
  return [...ids].join(',') || NOTHING;
}

function priceRange(price: string) {
  if (price === 'none') return { price_on_request: '1' };
  const [price_min, price_max] = price.split('-');
  return { price_min, price_max };
}

/** The parameters of a query; the empty ones are left out of it. */
export function filterParams(
  filters: StockFilters,
  base: FacetBase | null,
  allowed: Allowed,
): Record<string, string | undefined> {
  return {
    category: idsOf(base, 'categories', filters.cats),
    subcategory: idsOf(base, 'subcategories', filters.subs),
    collection: idsOf(base, 'collections', filters.colls),
    has_video: filters.video ? '1' : '',
    stone: filters.stones.join(','),
    gold_color: idsOf(base, 'metals', filters.metals),
    karat: idsOf(base, 'karats', filters.karats),
    ...(allowed.prices && priceRange(filters.price)),
    has_image: allowed.images ? filters.photo : '',
    dia_min: filters.diaMin,
    dia_max: filters.diaMax,
  };
}

export function activeFilterCount(filters: StockFilters, allowed: Allowed): number {
  const others = [
    filters.video,
    filters.price && allowed.prices,
    filters.photo !== '1' && allowed.images,
    filters.diaMin,
    filters.diaMax,
  ];
  const chosen = OPTION_GROUPS.flatMap(({ field }) => filters[field]);
  return chosen.length + others.filter(Boolean).length;
}

/** The counts that a sheet shows: those for its own choices once they are in, else the first ones. */
export interface Counts {
  base: FacetBase | null;
  live: FacetBase | null;
}

/** The chips of a group: those that lead to a piece, and those that are chosen. */
export function optionChips(
  { base, live }: Counts,
  group: FacetGroup,
  chosen: readonly string[],
): ChipItem[] {
  if (!base) return [];
  const counted = (live ?? base)[group];
  return base[group].flatMap(({ key, name }): ChipItem[] => {
    const found = counted.find((option) => option.key === key);
    const count = found ? found.count : base.faceted ? 0 : null;
    return base.faceted && !count && !chosen.includes(key) ? [] : [[key, name, count]];
  });
}

/** How many pieces a fixed choice would show; null when the portal counts none of its group. */
function countOf({ base, live }: Counts, group: FacetGroup, key: string) {
  const counted = (live ?? base)?.[group] ?? [];
  return counted.length ? (counted.find((option) => option.key === key)?.count ?? 0) : null;
}

export function priceChips(counts: Counts, chosen: string): ChipItem[] {
  return PRICE_BUCKETS.flatMap(([key, label]): ChipItem[] => {
    if (!key) return [[key, label]];
    const count = countOf(counts, 'prices', key);
    const isOffered = key === chosen || !counts.base?.prices.length || !!count;
    return isOffered ? [[key, label, count]] : [];
  });
}

export const imageChips = (counts: Counts): ChipItem<StockFilters['photo']>[] =>
  IMAGE_CHOICES.map(([key, label]) => [key, label, countOf(counts, 'images', key)]);

export const showLabel = (total: number | undefined) =>
  total === undefined
    ? 'Show pieces'
    : `Show ${groupNumber(total)} ${total === 1 ? 'piece' : 'pieces'}`;
