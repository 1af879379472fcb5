/** The texts on a piece card. */
import { pieceNumber, type PiecePrice, type PieceRecord } from '@/net/piece';
import { amt } from '@/screens/business';
import { fixedNumber, roundTo } from '@/theme/money';

/**
 * Returns null when the price is on request. A piece without a currency symbol is formatted with
 * `money`, or with `symbol` if that is omitted.
 */
export function priceText(
  { price, item_currency_symbol }: PiecePrice,
  symbol: string,
  priceVisible: boolean,
  money?: (amount: number) => string,
): string | null {
  if (!priceVisible || price === null) return null;
  if (money && !item_currency_symbol) return money(price);
  return amt(roundTo(price, 0), item_currency_symbol || symbol);
}

/** "12.50 g • Dia 0.35 ct • Stone 1.20 ct", without the weights that are zero. */
export const weightsLine = ({ grossWt, diamondwt, stonewt }: PieceRecord): string =>
  [
    grossWt && `${fixedNumber(grossWt)} g`,
    diamondwt && `Dia ${fixedNumber(diamondwt)} ct`,
    stonewt && `Stone ${fixedNumber(stonewt)} ct`,
  ]
    .filter(Boolean)
    .join(' • ');

/** Lets the line wrap only between two weights. */
export const keepTogether = (line: string) =>
  line.replace(/(Dia|Stone) (?=\d)| (?=(?:g|ct)\b)/g, (part) => part.replace(' ', '\u00a0'));

/** The design code, and the stock number if the server sends one. */
export function codeLine({ design_code, name }: PieceRecord, label = 'Stock no.'): string {
  const number = pieceNumber(name, design_code);
  return design_code && number ? `${design_code} · ${label} ${number}` : design_code || name;
}

/** Empty unless several pieces of the design are in stock. */
export function designLine(piece: PieceRecord): string {
  const { design_pieces: count, design_index: index, design_collapsed: isCollapsed } = piece;
  if (count <= 1) return '';
  return isCollapsed
    ? `${count} pieces of this design`
    : `Piece ${index} of ${count} of this design`;
}
