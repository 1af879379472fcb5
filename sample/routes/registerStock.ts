/*
 * Lists the sold pieces and those out on view in the outside register, and counts its stock by
 * status. Statuses are worked out anew for each request, and rows pass through a text search, then
 * a year filter, then paging. Nothing is refused while the register is offline; the lists are
 * marked as stale instead.
 */
import type { FastifyInstance } from 'fastify';

import { registerMatches } from './counterPieces';
import { registerMode } from '../register/connection';
import { registerCustomers } from '../register/customers';
import { registerPage } from '../register/paging';
import { registerPieces, statusOf, type PieceStatus, type RegisterEntry } from '../register/pieces';
import { isoDay, sum } from '../register/proformas';
import { storefrontStaff, text, type Call } from '../router';
import type { ShopState } from '../state';

const DAY = 86_400_000;

/** The outside register's stock lists. */
export function registerStock(shop: ShopState, app: FastifyInstance) {
  const staff = storefrontStaff(shop, app, 'counter');
  const piecesThatAre = (status: PieceStatus) =>
    registerPieces().filter((entry) => statusOf(shop, entry) === status);

  // The sale is derived from the piece's id, so a piece keeps its customer and document between
  // requests. For id 25, the offset is 25 × 37 % 900 = 25 days ago, the document FT 26 and the
  // customer the one at index 5. The register must therefore hold at least ten customers.
  function soldRow({ piece, record }: RegisterEntry) {
    const customers = registerCustomers(shop);
    // The later of the two dates wins, so no piece is sold before 15 January of its own year.
    const soldAt = Math.max(
      Date.UTC(piece.year, 0, 15),
      shop.now() - ((piece.id * 37) % 900) * DAY,
    );
    const data_vendita = isoDay(soldAt);
    // The year is cut from the sale date and replaces the record's own, so filter and date agree.
    return {
      ...record,
      anno: Number(data_vendita.slice(0, 4)),
      data_vendita,
      documento: `FT ${1 + (piece.id % 400)}`,
      cliente: customers[piece.id % 10]!.ragione_sociale,
    };
  }

  const matching = (status: PieceStatus, q: unknown) =>
    piecesThatAre(status).filter((entry) => registerMatches(entry, text(q)));

  // The years on offer come from the rows before the year filter, so choosing one year doesn't
  // remove the others.
  const list = (rows: { anno: number }[], query: Call<unknown>['query']) => ({
    ...registerPage(
      rows.filter(({ anno }) => !query.year || String(anno) === query.year),
      query,
    ),
    anni_disponibili: [...new Set(rows.map(({ anno }) => anno))].sort((a, b) => b - a),
    stale: registerMode(shop) === 'offline',
  });

  // The plus sign turns the text from toFixed back into a number.
  staff.get('/hv/stock', () => ({
    venduti: piecesThatAre('venduto').length,
    in_visione: piecesThatAre('in_visione').length,
    disponibili: piecesThatAre('disponibile').length,
    totale: registerPieces().length,
    carati_disponibili: +sum(
      piecesThatAre('disponibile').map(({ record }) => record.carati),
    ).toFixed(2),
  }));

  staff.get('/hv/venduti', ({ query }) => {
    const rows = matching('venduto', query.q).map(soldRow);
    // The dates have the year first, so comparing text puts the newest sale first.
    rows.sort((a, b) => b.data_vendita.localeCompare(a.data_vendita));
    return list(rows, query);
  });

  staff.get('/hv/visione', ({ query }) => {
    const rows = matching('in_visione', query.q).map(({ record }) => record);
    return list(rows, query);
  });
}
