/*
 * Fetches the register's stock and turns its responses into what the stock screens draw. A page
 * goes from `fetchStockPage`, which picks the endpoint for the tab, to `readStockPage`, which
 * reads the rows and the extra facts about the list. The summary has its own reader, whose field
 * names are the link to the tabs.
 */
import { slashDate } from '@/lib/dates';
import { joined } from '@/lib/text';
import { asList, asNumber, asRecord, asText, type Fields } from '@/net/reading';
import { api } from '@/net/storefront';
import { fixText, pieceCodes, readRegisterPiece } from '@/screens/staffPieces';

import { PAGE_SIZE, withMore } from '../common/paging';

/**
 * `count` names a field of the summary. `as const` keeps these as literal types, so a name that
 * `readSummary` doesn't return fails to compile where the screen looks it up.
 */
export const TABS = [
  { key: 'sold', label: 'Sold', count: 'venduti' },
  { key: 'approval', label: 'On approval', count: 'in_visione' },
  { key: 'available', label: 'Available', count: 'disponibili' },
] as const;

/** A tab's count is null when the register didn't send it. */
export const readSummary = (response: Fields) => ({
  venduti: asNumber(response.venduti, null),
  in_visione: asNumber(response.in_visione, null),
  disponibili: asNumber(response.disponibili, null),
  totale: asNumber(response.totale),
  carati_disponibili: asNumber(response.carati_disponibili),
});
export type RegisterStockSummary = ReturnType<typeof readSummary>;

/** An unknown tab lists the sold pieces. */
export function fetchStockPage(tab: string, page: number, filters: { q: string; year: string }) {
  // The available pieces are requested with paging alone, so the search text and year have no
  // effect on them.
  const paging = { page, limit: PAGE_SIZE };
  if (tab === 'available') return withMore(page, api.hvAvailable(paging));
  const query = { ...paging, ...filters };
  return withMore(page, tab === 'approval' ? api.hvVisione(query) : api.hvVenduti(query));
}

/**
 * A customer without a date or document gives no line, since the name alone doesn't show a sale.
 */
function saleLine(row: Fields) {
  const date = asText(row.data_vendita);
  const document = asText(row.documento);
  if (!date && !document) return '';
  return joined(`Sold ${slashDate(date)}`, document && `doc ${document}`, asText(row.cliente));
}

function readStockRow(value: unknown) {
  const row = asRecord(value);
  const piece = readRegisterPiece(row);
  return {
    piece,
    title: fixText(piece.descrizione) || 'Jewellery',
    details: joined(pieceCodes(row), piece.peso && `${piece.peso} g`, piece.ubicazione),
    sale: saleLine(row),
  };
}
export type RegisterStockRow = ReturnType<typeof readStockRow>;

/**
 * `years` is null, not an empty list, when the response has none. The list uses the difference:
 * null keeps the years it had, and an empty array clears them. `more` was added by `withMore`.
 */
export function readStockPage(response: Fields & { more: boolean }) {
  const { anni_disponibili: years } = response;
  return {
    items: asList(response.data, readStockRow),
    more: response.more,
    meta: {
      stale: response.stale === true,
      years: Array.isArray(years) ? asList(years, (year) => asText(year) || null) : null,
    },
  };
}
