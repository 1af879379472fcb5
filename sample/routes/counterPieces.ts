/*
 * Finds pieces for staff in two places: the storefront's own stock, and the outside register with
 * its Italian field names. A scan looks for one exact code and answers with a single record, while
 * the searches return lists. The register search runs in stages: it matches entries, applies a
 * price formula, narrows by the chosen filters and then cuts out a page. The choices offered for
 * filtering are counted before the narrowing.
 */
import type { FastifyInstance } from 'fastify';

import { firmOf } from '../data/config';
import type { Piece } from '../data/pieces';
import { inStock, photo, symbolOf } from '../records';
import { registerMode } from '../register/connection';
import { registerPage } from '../register/paging';
import { registerPieces, statusOf, type RegisterEntry } from '../register/pieces';
import { formulaOf, formulaPrice } from '../register/pricing';
import { refuse, storefrontStaff, text } from '../router';
import { matches } from '../search';
import type { ShopState } from '../state';

/** A label's barcode holds only the digits of the piece's number, padded with zeros. */
const hasNumber = ({ number }: Piece, code: string) =>
  number === code.toUpperCase() || (/^\d+$/.test(code) && Number(number.slice(1)) === Number(code));

/** A piece of the storefront's exhibition catalogue. */
export const exhibitionItem = (piece: Piece, ccode?: string) => ({
  id: piece.id,
  name: piece.design.title,
  item_code: piece.design.code,
  design: piece.number,
  price: piece.price,
  currency: symbolOf(firmOf(ccode).currency),
  thumbnail: piece.photos ? photo(piece, 0, 480) : '',
  gross_wt: piece.gross,
  net_wt: piece.net,
  diamond_wt: piece.diamonds.carats,
  gold_karat: piece.karat,
  certificate_no: piece.reports[0] ?? '',
});

/**
 * The order is the priority of a scan: every barcode in the register is compared before the first
 * matricola is.
 */
const SCAN_FIELDS = ['barcode', 'matricola', 'codice_modello'] as const;

/**
 * Returns the record together with the field that matched, or undefined, which the route turns
 * into a 404. The storefront's own stock number is the last resort, after the three register
 * fields.
 */
function scan(code: string) {
  for (const field of SCAN_FIELDS) {
    const entry = registerPieces().find(({ record }) => record[field] === code.toUpperCase());
    if (entry) return { ...entry.record, matched_by: field, matched_code: entry.record[field] };
  }
  // Digits alone are enough here: 00123 finds a piece whose number is one leading character
  // followed by 123, however many zeros pad it.
  const entry = registerPieces().find(({ piece }) => hasNumber(piece, code));
  return entry && { ...entry.record, matched_by: 'stock number', matched_code: entry.piece.number };
}

/** Whether a search of the register finds the piece: by a part of a code, or by its words. */
export function registerMatches({ piece, record }: RegisterEntry, q: string, exact = false) {
  // An exact search needs one of the three scan fields to equal the whole code. Otherwise the
  // barcode must still match in full, but a part of the other two codes will do. An empty query is
  // part of any code, so it lets all entries through.
  const code = q.toUpperCase();
  if (exact) return SCAN_FIELDS.some((field) => record[field] === code);
  const codes = [record.matricola, record.codice_modello];
  return record.barcode === code || codes.some((one) => one.includes(code)) || matches(piece, q);
}

/**
 * Lists each distinct value once, in sorted order, with the number of entries that have it. The id
 * and the name are the same text.
 */
function facet(entries: RegisterEntry[], field: 'categoria' | 'ubicazione' | 'serie') {
  const values = entries.map(({ record }) => record[field]);
  return [...new Set(values)]
    .sort()
    .map((name) => ({ id: name, name, count: values.filter((value) => value === name).length }));
}

/** How staff find pieces: in the storefront's exhibition catalogue, or in the outside register. */
export function counterPieces(shop: ShopState, app: FastifyInstance) {
  const staff = storefrontStaff(shop, app, 'counter', 'certificates', 'catalogue');

  staff.get('/exhibition/products', ({ query }) => {
    const q = text(query.q);
    // A hit on the stock number wins outright, and the search by words runs only when there is
    // none. Typing a number therefore does not bring in pieces that merely mention it.
    const numbered = inStock(shop).filter((piece) => hasNumber(piece, q));
    const found = numbered.length ? numbered : inStock(shop).filter((piece) => matches(piece, q));
    return { items: found.slice(0, 40).map((piece) => exhibitionItem(piece, query.ccode)) };
  });

  staff.get(
    '/hv/oggetti/scan',
    ({ query }) => scan(text(query.code)) ?? refuse('No piece has this code.', 404),
  );

  staff.get('/hv/oggetti/search', ({ query }) => {
    // A firm without a register gets an empty result, not an error.
    const found = registerPieces().filter(
      (entry) =>
        firmOf(query.ccode).register &&
        (!query.disponibili || statusOf(shop, entry) === 'disponibile') &&
        registerMatches(entry, text(query.q), !!query.exact),
    );
    // The query calls it year but the records call it anno, and the filters below look up each row
    // by the record's field name.
    const { categoria, ubicazione, serie, year: anno } = query;
    const filters = Object.entries({ categoria, ubicazione, serie, anno });
    const formula = formulaOf(query.formula_id);
    // The formula price goes into a copy, so the register's own record keeps its prezzo_vendita.
    // Without a formula the record passes through as it is.
    const priced = (entry: RegisterEntry): Record<string, unknown> =>
      formula
        ? { ...entry.record, prezzo_vendita: formulaPrice(entry, formula).prezzo }
        : entry.record;
    // Row values go through text before the comparison because the year is a number in the record
    // but a string in the query. An empty filter lets every row pass.
    const rows = found
      .map(priced)
      .filter((row) => filters.every(([field, value]) => !value || text(row[field]) === value));
    // Prices are set before paging, so registerPage works on the prices that staff will see. The
    // facets count found, not rows: after choosing one category, staff still see the others and
    // can switch.
    return {
      ...registerPage(rows, query),
      stale: registerMode(shop) === 'offline',
      categorie_disponibili: facet(found, 'categoria'),
      ubicazioni_disponibili: facet(found, 'ubicazione'),
      serie_disponibili: facet(found, 'serie'),
      anni_disponibili: [...new Set(found.map(({ record }) => record.anno))].sort((a, b) => b - a),
    };
  });
}
