/** Wishes from other pages and from suggestions, in the words of the portal's filters. */
import type { Id } from '@/net/reading';

import type { FacetBase } from './facets';
import { OPTION_GROUPS, type StockFilters } from './filters';
import type { Suggestion } from '../suggest/suggestions';

export interface CategoryParam {
  id?: Id;
  name?: string;
}

const plain = (text: unknown) =>
  String(text ?? '')
    .trim()
    .toLowerCase();

/** By name first: other servers number the categories their own way. */
export function categoryKey(base: FacetBase, { id, name }: CategoryParam): string | null {
  const byName =
    plain(name) && base.categories.find((option) => plain(option.name) === plain(name));
  const found =
    byName || base.categories.find(({ ids }) => ids.some((own) => String(own) === String(id)));
  return found?.key ?? null;
}

/** The change of filters that a suggestion stands for; null when there is no such filter. */
export function suggestedFilter(
  base: FacetBase | null,
  { group, key }: Suggestion,
): Partial<StockFilters> | null {
  const known = OPTION_GROUPS.find((one) => one.group === group && one.field !== 'stones');
  const isOption = known && base?.[known.group].some((option) => option.key === key);
  return isOption ? { [known.field]: [key] } : null;
}
