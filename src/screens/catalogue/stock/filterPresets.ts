/** Maps route params and search suggestions to the portal's filters. */
import { asId, asRecord, asText, type Id } from '@/net/reading';

import type { FacetBase } from './facets';
import { OPTION_GROUPS, type StockFilters } from './filters';
import type { Suggestion } from '../suggest/suggestions';

export interface CategoryParam {
  id?: Id;
  name?: string;
}

export function readCategory(value: unknown): CategoryParam | undefined {
  const fields = asRecord(value);
  const [id, name] = [asId(fields.id) ?? undefined, asText(fields.name)];
  return id || name ? { id, name } : undefined;
}

const normalize = (text: unknown) =>
  String(text ?? '')
    .trim()
    .toLowerCase();

/** Matches by name first, because the storefront and the portal number categories differently. */
export function categoryKey(base: FacetBase, { id, name }: CategoryParam): string | null {
  const byName =
    normalize(name) && base.categories.find((option) => normalize(option.name) === normalize(name));
  const found =
    byName ||
    base.categories.find(({ ids }) => ids.some((optionId) => String(optionId) === String(id)));
  return found?.key ?? null;
}

/** The filter change for a suggestion; null when there is no such filter. */
export function suggestedFilter(
  base: FacetBase | null,
  { group, key }: Suggestion,
): Partial<StockFilters> | null {
  const known = OPTION_GROUPS.find((entry) => entry.group === group && entry.field !== 'stones');
  const isOption = known && base?.[known.group].some((option) => option.key === key);
  return isOption ? { [known.field]: [key] } : null;
}
