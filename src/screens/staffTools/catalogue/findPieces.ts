/*
 * Finds pieces for a catalogue from typed or scanned text. The register is asked first, with a
 * wider and a digits-only attempt, and its rows are merged, ordered and turned into priced pieces.
 * Only when that leaves nothing does the storefront get the same text. The result marks each piece
 * with its source and tells whether the list may be cut.
 */
import { asList } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { statusOf } from '@/net/storefront/core';
import type { PricedPiece } from '@/screens/counter';
import {
  digitsFromCategoryPrefix,
  exactFirst,
  readExhibitionItem,
  readRegisterPiece,
  registerItem,
  type RegisterPiece,
} from '@/screens/staffPieces';

import { MAX_FOUND, type Found } from '../search/pieceSearch';

/**
 * Gives null when registerItem can't make an item of the row; the caller drops those.
 */
function toPiece(row: RegisterPiece): PricedPiece | null {
  const item = registerItem(row);
  const materials = row.materiali_str || row.materiali;
  // Unlike the counter, a catalogue doesn't round prices up.
  return item && { ...item, price: row.prezzo_vendita, materials, fromRegister: true };
}

async function searchRegister(text: string) {
  let first = await api.hvOggettiSearch(text, MAX_FOUND);
  // The wider search runs only if the first finds no rows.
  if (!asList(first.data).length)
    first = await api.hvOggettiSearch(text, MAX_FOUND, null, { all: true });
  const digits = digitsFromCategoryPrefix(text);
  const second = digits ? await api.hvOggettiSearch(digits, MAX_FOUND) : null;

  const rows = [...asList(first.data), ...asList(second?.data)].map(readRegisterPiece);
  // Both searches can return the same row. Ids are compared as strings, so 1 and '1' are one
  // piece, and the first occurrence stays.
  const distinct = rows.filter(
    (row, index) => rows.findIndex(({ id }) => String(id) === String(row.id)) === index,
  );
  return {
    response: first,
    pieces: exactFirst(text, distinct).flatMap((row) => toPiece(row) ?? []),
  };
}

/** Searches the register, and the storefront when the register yields nothing. */
export async function findPieces(text: string): Promise<Found<PricedPiece>> {
  const register = await searchRegister(text);
  if (register.pieces.length) {
    // Counts the raw rows of the first search, before duplicates are dropped, since the limit
    // applies to each request.
    const isCut = asList(register.response.data).length >= MAX_FOUND;
    const isStale = register.response.stale === true;
    return { pieces: register.pieces, error: null, isCut, isStale };
  }

  const storefront = await api.exhibitionProducts(text);
  const items = storefront.success ? asList(storefront.items, readExhibitionItem) : [];
  if (items.length) {
    const pieces = items.map((item) => ({ ...item, fromRegister: false }));
    return { pieces, error: null, isCut: items.length >= MAX_FOUND };
  }
  // A firm may have only one of the two sources, so one of them may refuse the request.
  const failed =
    [storefront, register.response].find((response) => statusOf(response) === undefined) ??
    (!storefront.success && !register.response.success ? storefront : null);
  // When no response is picked as failed, error is null and the empty list simply means nothing
  // was found.
  return { pieces: [], error: failed && messageOf(failed, 'The search failed. Please try again.') };
}
