import { asId, asRecord, asText, firstText, type Id } from '@/net/reading';
import type { MaterialIconName } from '@/ui/Icon';

export interface Category {
  /** Null for a default category, which opens the whole shop. */
  id: Id | null;
  name: string;
  image: string;
}

export function readCategory(value: unknown): Category {
  const category = asRecord(value);
  return {
    id: asId(category.id),
    name: firstText(category, 'name', 'label'),
    image: firstText(category, 'image'),
  };
}

export const DEFAULT_CATEGORIES: readonly Category[] = [
  'Rings',
  'Necklaces',
  'Earrings',
  'Pendants',
  'Bracelets',
  'Collection',
].map((name) => ({ id: null, name, image: '' }));

/** The first match wins, so earrings come before rings. */
const ICONS: [RegExp, MaterialIconName][] = [
  [/ear ?ring|earing|stud|jhumka|hoop/i, 'ear-hearing'],
  [/nose ?pin|nath/i, 'pin-outline'],
  [/mangal|necklace|choker|haar|necklet/i, 'necklace'],
  [/pendant|locket/i, 'water-outline'],
  [/bangle|kada|kara/i, 'circle-double'],
  [/bracelet|anklet|payal/i, 'dots-circle'],
  [/chain/i, 'link-variant'],
  [/ring/i, 'ring'],
  [/brooch/i, 'flower-outline'],
  [/cuff ?link/i, 'bow-tie'],
  [/watch/i, 'watch-variant'],
  [/tiara|crown|maang/i, 'crown-outline'],
  [/set|combo|bridal/i, 'cards-diamond-outline'],
  [/loose|diamond|solitaire|stone|gem/i, 'diamond-stone'],
  [/access/i, 'shimmer'],
];

export const catIcon = (name: unknown): MaterialIconName =>
  ICONS.find(([pattern]) => pattern.test(asText(name)))?.[1] ?? 'diamond-outline';

const SPELLINGS = new Map([
  ['accesories', 'Accessories'],
  ['accessores', 'Accessories'],
  ['accesorries', 'Accessories'],
  ['earing', 'Earring'],
  ['earings', 'Earrings'],
  ['braclet', 'Bracelet'],
  ['neckless', 'Necklace'],
  ['pandent', 'Pendant'],
]);

/** The name with the servers' known misspellings corrected. */
export function catLabel(name: unknown): string {
  const text = asText(name).trim();
  return SPELLINGS.get(text.toLowerCase()) ?? text;
}
