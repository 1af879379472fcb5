/** What the portal offers to filter by, with the number of pieces behind each choice. */
import { asFlag, asId, asList, asNumber, asRecord, asText, type Id } from '@/net/reading';

import { metalParts } from '../piece';

export interface FacetOption {
  /** What the chosen filters hold. */
  key: string;
  name: string;
  /** The server's ids that the option stands for. */
  ids: readonly Id[];
  /** Null when the portal counts nothing. */
  count: number | null;
}

const GROUPS = [
  'categories',
  'subcategories',
  'collections',
  'stones',
  'metals',
  'karats',
  'prices',
  'images',
] as const;
export type FacetGroup = (typeof GROUPS)[number];

export interface FacetBase extends Readonly<Record<FacetGroup, readonly FacetOption[]>> {
  /** The portal counts the pieces behind each option. */
  faceted: boolean;
  price_visible: boolean | null;
  price_filter?: boolean;
  /** Only pieces with photos are offered at all. */
  web_photos_only: boolean;
  total: number;
}

export const STONE_KINDS = [
  ['diamond', 'Diamond'],
  ['diamond_only', 'Diamond only (no coloured stone)'],
  ['gemstone', 'Coloured gemstone'],
] as const;

const METAL_COLOURS = [
  ['WG', 'White gold'],
  ['YG', 'Yellow gold'],
  ['PG', 'Rose gold'],
  ['PT', 'Platinum'],
] as const;

const flagOrNull = (value: unknown) => (value == null ? null : asFlag(value));

/** Reads a "filters" answer, also that of an older portal, which names no counts. */
export function normFilters(answer: unknown): FacetBase | null {
  const sent = asRecord(answer);
  if (sent.success !== true) return null;
  const faceted = sent.faceted === true;
  const groups = faceted
    ? Object.fromEntries(GROUPS.map((group) => [group, asList(sent[group], readOption)]))
    : olderGroups(sent);
  return {
    ...(groups as Record<FacetGroup, FacetOption[]>),
    faceted,
    price_visible: faceted ? flagOrNull(sent.price_visible) : null,
    price_filter: faceted ? (flagOrNull(sent.price_filter) ?? undefined) : undefined,
    web_photos_only: faceted && asFlag(sent.web_photos_only),
    total: asNumber(sent.total),
  };
}

function readOption(value: unknown): FacetOption | null {
  const { key, name, ids, count } = asRecord(value);
  // The choice "any" has an empty key.
  if (asText(key, null) === null) return null;
  return {
    key: asText(key),
    name: asText(name) || asText(key),
    ids: asList(ids, asId),
    count: asNumber(count, null),
  };
}

function olderGroups(sent: Readonly<Record<string, unknown>>): Record<FacetGroup, FacetOption[]> {
  const listed = (group: 'categories' | 'karats') =>
    asList(sent[group], (value): FacetOption | null => {
      const { id, name } = asRecord(value);
      const known = asId(id);
      if (known === null) return null;
      return { key: String(known), name: asText(name), ids: [known], count: null };
    });
  const colours = asList(sent.gold_colors, asRecord).map(({ id, name }) => ({
    ids: asList([id], asId),
    codes: metalParts(name).map((code) => (code === 'RG' ? 'PG' : code)),
  }));
  const metals = METAL_COLOURS.map(([key, name]) => ({
    ...{ key, name, count: null },
    ids: colours.flatMap(({ ids, codes }) => (codes.includes(key) ? ids : [])),
  }));
  return {
    categories: listed('categories'),
    subcategories: [],
    collections: [],
    stones: STONE_KINDS.map(([key, name]) => ({ key, name, ids: [], count: null })),
    metals: metals.filter(({ ids }) => ids.length),
    karats: listed('karats'),
    prices: [],
    images: [],
  };
}

/** Where prices may be filtered and sorted on; `onPage` is what the last page of pieces said. */
export const mayUsePrices = (base: FacetBase | null, onPage: boolean) =>
  base?.price_filter ?? base?.price_visible ?? onPage;

export const mayFilterImages = (base: FacetBase | null) => !!base && !base.web_photos_only;
