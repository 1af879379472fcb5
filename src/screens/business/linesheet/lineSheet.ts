/** Prices and texts of the line sheet. */
import { joined } from '@/lib/text';
import type { PieceRecord } from '@/net/piece';
import { asNumber } from '@/net/reading';
import { fixedNumber } from '@/theme/money';

import { amt } from '../kit/figures';

export interface LineSheet {
  pieces: PieceRecord[];
  pricesVisible: boolean;
}

/**
 * The marked-up price, in the piece's own currency where it names one; '' for a piece whose price
 * this customer may not see or pass on.
 */
export function shownPrice(sheet: LineSheet, piece: PieceRecord, markup: string, symbol: string) {
  if (!sheet.pricesVisible || piece.price === null) return '';
  const price = piece.price * (1 + asNumber(markup) / 100);
  return amt(price, piece.item_currency_symbol || symbol);
}

export const weights = ({ grossWt, diamondwt }: PieceRecord) =>
  joined(`${fixedNumber(grossWt)} g`, diamondwt && `${fixedNumber(diamondwt)} ct`);

export function sharedText(sheet: LineSheet, markup: string, symbol: string) {
  const lines = sheet.pieces.map((piece) =>
    [
      piece.design_code || piece.name,
      piece.category_name,
      `${piece.gold_karat} ${piece.gold_color}`.trim(),
      joined(weights(piece), shownPrice(sheet, piece, markup, symbol)),
    ].join(' · '),
  );
  return [`Line sheet — ${lines.length} pieces`, '', ...lines].join('\n');
}
