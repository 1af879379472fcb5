import type { PieceRecord } from '@/net/piece';

const UNWORN = /loose|stone|parcel|finding|mount|diamond$/i;

/** Stones, parcels and parts aren't worn; everything else can be tried on. */
export const canTryOn = (piece: Pick<PieceRecord, 'category_name' | 'sub_category_name'>) =>
  !UNWORN.test(`${piece.category_name} ${piece.sub_category_name}`.trim());
