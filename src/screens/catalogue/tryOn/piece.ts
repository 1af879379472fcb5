import { asText, type Fields } from '@/net/reading';

const UNWORN = /loose|stone|parcel|finding|mount|diamond$/i;

/** Stones, parcels and parts aren't worn; everything else can be tried on. */
export function canTryOn(piece: Fields | null | undefined): boolean {
  if (!piece) return false;
  const category = asText(piece.category_name) || asText(piece.category);
  const sub = asText(piece.sub_category_name) || asText(piece.subcategory_name);
  return !UNWORN.test(`${category} ${sub}`.trim());
}
