/** What a piece's card says. */
import { amt } from '@/screens/business';
import { fixedNumber, roundTo } from '@/theme/money';

import type { PieceRecord } from './piece';

/** Null: the price is on request. `symbol` is that of the portal, for pieces that name none. */
export function priceText(piece: PieceRecord, symbol: string, mayShow: boolean): string | null {
  const { price, sale_price, price_visible, item_currency_symbol } = piece;
  if (!mayShow || !price_visible || price === null) return null;
  return amt(roundTo(sale_price || price, 0), item_currency_symbol || symbol);
}

/** "12.50 g • Dia 0.35 ct • Stone 1.20 ct", of what the piece has. */
export const weightsLine = ({ grossWt, diamondwt, stonewt }: PieceRecord): string =>
  [
    grossWt && `${fixedNumber(grossWt)} g`,
    diamondwt && `Dia ${fixedNumber(diamondwt)} ct`,
    stonewt && `Stone ${fixedNumber(stonewt)} ct`,
  ]
    .filter(Boolean)
    .join(' • ');

/** The design's code, and the stock number where it says more. */
export function codeLine({ design_code, name }: PieceRecord): string {
  const hasBoth = design_code && name && name !== design_code;
  return hasBoth ? `${design_code} · Stock no. ${name}` : design_code || name;
}

/** Where the stock holds more pieces of the design. */
export function designLine(piece: PieceRecord): string {
  const { design_pieces: count, design_index: index, design_collapsed: stands } = piece;
  if (count <= 1) return '';
  return stands ? `${count} pieces of this design` : `Piece ${index} of ${count} of this design`;
}
