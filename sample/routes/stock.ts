/*
 * Serves the stock to a signed-in customer as a paged search with filters and suggestions, as two
 * rails of related pieces, and as a list of saved ones. Search results and rails both go through
 * stockRecord with the user, so prices are shown for that customer. The two rails share one
 * function and differ only in the test that decides which pieces fit.
 */
import type { FastifyInstance } from 'fastify';

import type { Customer } from '../data/people';
import { pieceOfId, type Piece } from '../data/pieces';
import { stockRecord, inStock } from '../records';
import { portal, refuse, type Call } from '../router';
import { suggestions } from '../search';
import type { ShopState } from '../state';
import { facets, searchStock, sorted } from '../stock';

/** The trade stock with the customer's own prices, its filters and recommendations. */
export function stock(shop: ShopState, app: FastifyInstance) {
  const all = portal(shop, app);

  all.get('/stock', ({ user, query }) => {
    const found = searchStock(shop, query, user);
    // A missing or zero limit becomes 15. The total counts all matches, not just this page. Prices
    // count as visible unless the setting is exactly false.
    const [offset, limit] = [Number(query.offset) || 0, Number(query.limit) || 15];
    return {
      price_visible: user.prices !== false,
      total: found.length,
      products: found
        .slice(offset, offset + limit)
        .map((piece) => stockRecord(shop, piece, user, query.ccode)),
    };
  });
  all.get('/filters', ({ user, query }) => facets(shop, query, user));
  all.get('/search-suggest', ({ query }) => suggestions(shop, query.q ?? ''));

  /** Pieces to show with this one, those with a similar price first. */
  const rail = (
    { id, ccode }: Call<Customer>['query'],
    who: Customer,
    fits: (piece: Piece, other: Piece) => boolean,
  ) => {
    const piece = pieceOfId(id) ?? refuse('There is no such piece.', 404);
    // Leaving out the same design also leaves out the piece itself. Pieces without photos are
    // dropped, as are those no longer in stock.
    const fitting = inStock(shop).filter(
      (other) => other.photos && other.design !== piece.design && fits(piece, other),
    );
    // A piece without a price is treated as costing 1500, on both sides of the comparison. Next to
    // one of 2000 it's 500 away, and two pieces without prices are 0 apart.
    const price = piece.price ?? 1500;
    return sorted(fitting, (other) => Math.abs((other.price ?? 1500) - price))
      .slice(0, 12)
      .map((other) => stockRecord(shop, other, who, ccode));
  };
  // The same gold colour but another category, so a ring isn't matched with rings.
  all.get('/complete-the-look', ({ user, query }) => ({
    items: rail(
      query,
      user,
      (piece, other) =>
        piece.colour === other.colour && piece.design.category !== other.design.category,
    ).map((item) => ({ ...item, match_reason: `Same gold, from ${item.collection_name}` })),
  }));
  // Both category and subcategory must be the same; colour plays no part.
  all.get('/similar-styles', ({ user, query }) => ({
    items: rail(
      query,
      user,
      ({ design }, other) =>
        design.category === other.design.category && design.sub === other.design.sub,
    ).map((item) => ({ ...item, match_reason: `Another of our ${item.sub_category_name}` })),
  }));

  all.get('/saved', ({ user }) => ({ ids: shop.saved(user.id) }));
  all.post('/saved', ({ user, body }) => {
    // The piece is looked up first, so an unknown id is refused and never saved. A missing saved
    // flag is passed on as false.
    const piece = pieceOfId(body.stock_id) ?? refuse('There is no such piece.', 404);
    shop.save(user.id, piece.id, !!body.saved);
  });
}
