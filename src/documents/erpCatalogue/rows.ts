/** A catalogue's record of a piece, and the texts that are printed for it. */
import { joinPresent, joined } from '@/lib/text';
import { asId, asNumber, asRecord, asText, firstText, type Fields } from '@/net/reading';
import { getActiveCurrency } from '@/theme/erpCurrency';

import { grp } from '../erpStock/pricing/numbers';

const karatOf = (row: Fields) => firstText(row, 'gold_karat', 'karat');
const colourOf = (row: Fields) => firstText(row, 'gold_color', 'goldtype', 'gold_type');

/** Reads a stock row or a saved catalogue row. */
export function pieceRow(record: unknown) {
  const row = asRecord(record);
  // Weights aren't converted, so that "4.250" is printed with its zero.
  const figure = (field: string) => asId(row[field]) ?? undefined;
  return {
    id: asId(row.id),
    name: firstText(row, 'name', 'jewellery_name', 'item_code', 'id'),
    item_code: firstText(row, 'item_code'),
    design: firstText(row, 'design'),
    gold_karat: karatOf(row),
    price: row.price == null ? null : asNumber(row.price),
    image: firstText(row, 'image', 'thumbnail'),
    gross_wt: figure('gross_wt'),
    net_wt: figure('net_wt'),
    gold_wt: figure('gold_wt'),
    diamond_wt: figure('diamond_wt'),
    stone_wt: figure('stone_wt'),
    certificate_no: firstText(row, 'certificate_no', 'cert_no'),
    diamond_pcs: figure('diamond_pcs'),
    stone_pcs: figure('stone_pcs'),
    gold_color: colourOf(row),
    stone: firstText(row, 'stone', 'stone_name', 'stone_type'),
    category: firstText(row, 'category'),
    description: firstText(row, 'description', 'desc'),
  };
}

export type CatalogueRow = ReturnType<typeof pieceRow>;

export const activeSymbol = () => getActiveCurrency().symbol ?? '';

/** "₹1,250,000". Unlike the app's `money`, it converts nothing. */
export const money = (amount: unknown, symbol = activeSymbol()) => symbol + grp(amount);

export const metalText = (row: Fields) => joinPresent(' ', karatOf(row), colourOf(row));

export const grams = (weight: unknown) => (asNumber(weight) ? `${asText(weight)} g` : '');

/** "12 pcs · 0.48 ct". */
export function cntWt(count: unknown, weight: unknown): string {
  const [pieces, carats] = [asNumber(count), asNumber(weight)];
  return joined(pieces !== 0 && `${pieces} pcs`, carats !== 0 && `${carats} ct`);
}

export const stoneText = (row: Fields) =>
  firstText(row, 'stone', 'stone_name', 'stone_type', 'stones', 'gem', 'gemstone');

/** The piece's own description, else one such as "18K YG RING WITH DIAMOND". */
export function descText(row: Fields): string {
  const setWith = joinPresent(
    ' AND ',
    asNumber(row.diamond_wt) > 0 && 'DIAMOND',
    asNumber(row.stone_wt) > 0 && 'STONE',
  );
  return (
    firstText(row, 'description', 'desc', 'remarks') ||
    joinPresent(
      ' ',
      metalText(row),
      firstText(row, 'category'),
      setWith && `WITH ${setWith}`,
    ).toUpperCase()
  );
}
