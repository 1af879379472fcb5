/** The items of the recommendation rails. */
import { mediaUrl } from '@/config/media';
import { readPiece, titleCase } from '@/net/piece';
import { asRecord, firstText, type Id } from '@/net/reading';

import { metalFull } from './facts';
import { railPrice, type TradePrice } from './tradePrice';

export interface RailItem {
  id: Id;
  image: string;
  /** Title-cased; '' when the server names none. */
  category: string;
  /** Why it is recommended. */
  reason: string;
  code: string;
  metal: string;
  /** Null when it is on request. */
  price: TradePrice | null;
}

export function readRailItem(value: unknown): RailItem | null {
  const item = asRecord(value);
  const piece = readPiece(item);
  return (
    piece && {
      id: piece.id,
      image: mediaUrl(piece.thumbnail || piece.images[0] || ''),
      category: titleCase(piece.category_name),
      reason: firstText(item, 'match_reason'),
      code: piece.design_code || piece.name,
      metal: metalFull(piece.gold_karat, piece.gold_color),
      price: railPrice(item),
    }
  );
}

export const categoryOf = ({ category }: RailItem) => category || 'Jewellery';

/** The categories to filter by; empty when there is only one. */
export function categoriesOf(items: readonly RailItem[]): string[] {
  const found = [...new Set(items.map(categoryOf))];
  return found.length > 1 ? found : [];
}
