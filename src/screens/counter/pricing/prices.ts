/** What pieces cost: their item price or, while a formula is chosen, that formula's price. */
import type { Id } from '@/net/reading';
import type { PriceBreakdown, PriceFormula } from '@/net/storefront/formulas';
import type { ExhibitionItem } from '@/screens/staffPieces';

export interface PricedPiece extends ExhibitionItem {
  /** Formulas don't price a storefront piece: its id may name another piece in the register. */
  fromRegister: boolean;
  /** The formula that `price` belongs to; without one it is the item price. */
  pricedBy?: Id;
}

/** `none`: the register has no such price. */
export type LoadedPrice =
  'pending' | 'failed' | 'none' | { price: number; breakdown: PriceBreakdown | null };

export interface Prices {
  formula: PriceFormula | null;
  /**
   * The formula's prices, by piece id. Without a formula, the item prices of pieces that were found
   * under one.
   */
  loaded: Readonly<Record<Id, LoadedPrice | undefined>>;
}

/** Undefined until the price has been requested. */
export function priceStateOf(piece: PricedPiece, { formula, loaded }: Prices) {
  if (!piece.fromRegister || (!formula && piece.pricedBy === undefined)) return 'known';
  const own = loaded[piece.id];
  return typeof own === 'object' ? 'known' : own;
}

/** Null if the register gave no price. While it is loading, the piece's own `price`. */
export function priceOf(piece: PricedPiece, prices: Prices): number | null {
  const state = priceStateOf(piece, prices);
  if (state === 'failed' || state === 'none') return null;
  const own = piece.fromRegister ? prices.loaded[piece.id] : undefined;
  return typeof own === 'object' ? own.price : piece.price;
}

export function breakdownOf({ id }: { id: Id }, { loaded }: Prices): PriceBreakdown | null {
  const own = loaded[id];
  return typeof own === 'object' ? own.breakdown : null;
}

/** Sets each piece's `price` to what it costs; returns null if one price is unknown. */
export function withPrices<Piece extends PricedPiece>(
  pieces: readonly Piece[],
  prices: Prices,
): Piece[] | null {
  const priced = pieces.flatMap((piece) => {
    const price = priceOf(piece, prices);
    return price === null ? [] : [{ ...piece, price }];
  });
  return priced.length === pieces.length ? priced : null;
}
