/** The portal's filter options, with the number of pieces that each would find. */
import { metalParts } from '@/net/piece';
import { asFlag, asId, asList, asNumber, asRecord, asText, type Id } from '@/net/reading';

export interface FacetOption {
  /** The value stored in `StockFilters`. */
  key: string;
  name: string;
  /** The server's ids behind this option. */
  ids: readonly Id[];
  /** Null when the portal sends no counts. */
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
  /** Whether the portal sends counts. */
  faceted: boolean;
  price_visible: boolean | null;
  price_filter?: boolean;
  /** The portal lists only pieces with photos. */
  web_photos_only: boolean;
  /** The number of pieces that match the filters sent. */
  total?: number;
}

const STONE_KINDS = [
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

const flagOrNull = (value: unknown) => (value == null || value === '' ? null : asFlag(value));

/** Parses a "filters" response, including that of an older portal without counts. */
export function normFilters(response: unknown): FacetBase | null {
  const fields = asRecord(response);
  if (fields.success !== true) return null;
  const faceted = fields.faceted === true;
  const groups = faceted
    ? Object.fromEntries(GROUPS.map((group) => [group, asList(fields[group], readOption)]))
    : legacyGroups(fields);
  return {
    ...(groups as Record<FacetGroup, FacetOption[]>),
    faceted,
    price_visible: faceted ? flagOrNull(fields.price_visible) : null,
    price_filter: faceted ? (flagOrNull(fields.price_filter) ?? undefined) : undefined,
    web_photos_only: faceted && asFlag(fields.web_photos_only),
    total: asNumber(fields.total, null) ?? undefined,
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

function legacyGroups(
  fields: Readonly<Record<string, unknown>>,
): Record<FacetGroup, FacetOption[]> {
  const listed = (group: 'categories' | 'karats') =>
    asList(fields[group], (value): FacetOption | null => {
      const { id, name } = asRecord(value);
      const optionId = asId(id);
      if (optionId === null) return null;
      return { key: String(optionId), name: asText(name), ids: [optionId], count: null };
    });
  const colours = asList(fields.gold_colors, asRecord).map(({ id, name }) => ({
    ids: asList([id], asId),
    codes: metalParts(name).map((code) => (code === 'RG' ? 'PG' : code)),
  }));
  const metals = METAL_COLOURS.map(([key, name]) => ({
    key,
    name,
    count: null,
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

/** Whether prices may be filtered and sorted on; `pageFlag` comes from the last stock page. */
export const mayUsePrices = (base: FacetBase | null, pageFlag: boolean) =>
  base?.price_filter ?? base?.price_visible ?? pageFlag;

export const mayFilterImages = (base: FacetBase | null) => !!base && !base.web_photos_only;
