/** The items of the recommendation rails. */
import { mediaUrl } from '@/config/media';
import { titleCase } from '@/net/piece';
import { asId, asRecord, asText, type Id } from '@/net/reading';

import { metalFull } from './facts';
import { railPriceText } from './tradePrice';

export interface RailItem {
  id: Id;
  image: string;
  /** Title-cased; '' when the server names none. */
  category: string;
  /** Why it is recommended. */
  reason: string;
  code: string;
  metal: string;
  /** '' when it is on request. */
  price: string;
}

const text = (value: unknown) => asText(value).trim();

export function readRailItem(value: unknown): RailItem | null {
  const item = asRecord(value);
  const id = asId(item.id);
  if (id === null) return null;
  return {
    id,
    image: mediaUrl(text(item.thumbnail)),
    category: titleCase(text(item.category_name)),
    reason: text(item.match_reason),
    code: text(item.design_code) || text(item.name),
    metal: metalFull(item.gold_karat, item.gold_color),
    price: railPriceText(item),
  };
}

export const categoryOf = ({ category }: RailItem) => category || 'Jewellery';

/** The categories to filter by; empty when there is only one. */
export function categoriesOf(items: readonly RailItem[]): string[] {
  const found = [...new Set(items.map(categoryOf))];
  return found.length > 1 ? found : [];
}
