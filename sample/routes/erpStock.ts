/*
 * Shows the pieces to the ERP as stock rows, with their stones and photos. Browsing and looking up
 * one item share the same row, so a piece looks alike in both. Photos take two steps: one route
 * lists an address for each, and the other renders the image that such an address names.
 */
import type { FastifyInstance } from 'fastify';

import { GEMS } from '../data/geometry';
import { allPieces, COLOURS, pieceOfId, type Piece } from '../data/pieces';
import { photograph } from '../images/studio';
import { erp, refuse } from '../router';
import type { ShopState } from '../state';

/**
 * The cost is worked back from the price: 2750 divided by 1.35 gives 2037.04, and general_price
 * rounds 2750 up to 2800. The back_pct of 35 in the row states the same margin, so the two must
 * change together.
 */
const MARKUP = 1.35;

/**
 * Spreading a falsy price adds nothing, so a piece without a price has none of the five price
 * fields. A sold piece shows a closing quantity of 0 whatever its stock says. Gold and gross
 * weights are strings with three decimals, while carats stay numbers.
 */
function stockRow(shop: ShopState, piece: Piece) {
  const { id, design, price, diamonds, gems } = piece;
  return {
    id,
    item_code: piece.number,
    jewellery_name: design.title,
    design: design.code,
    category: design.category,
    gold_karat: piece.karat,
    gold_color: COLOURS[piece.colour],
    gross_wt: piece.gross.toFixed(3),
    gold_wt: piece.net.toFixed(3),
    diamond_wt: diamonds.carats,
    diamond_pcs: diamonds.count,
    stone_wt: gems.carats,
    stone_pcs: gems.count,
    cert_no: piece.reports[0],
    closing_qty: shop.sold.has(id) ? 0 : piece.stock,
    currency_code: 'USD',
    ...(price && {
      price,
      general_price: Math.ceil(price / 100) * 100,
      gp_amt: price,
      cost: (price / MARKUP).toFixed(2),
      back_pct: 35,
    }),
  };
}

/**
 * Numbers the photos from 0, as the stock-photo route expects: a piece with 3 photos gets n=0, n=1
 * and n=2.
 */
const photoPaths = ({ id, photos }: Piece) =>
  Array.from({ length: photos }, (_, index) => `/api/erpapp/stock-photo?stock_id=${id}&n=${index}`);

/** The stock in the ERP. Its photos need the token too. */
export function erpStock(shop: ShopState, app: FastifyInstance) {
  const office = erp(shop, app);
  const noSuchItem = () => refuse('There is no such item.', 404);

  office.get('/api/erpapp/jewellery-browse', ({ query }) => ({
    rows: allPieces()
      .slice(0, Number(query.limit) || 20)
      .map((piece) => stockRow(shop, piece)),
  }));

  office.get('/api/erpapp/jewellery-item', ({ query }) => {
    // The code must equal the stock number exactly, including letter case.
    const piece = allPieces().find(({ number }) => number === query.code) ?? noSuchItem();
    const image = piece.photos ? `/media/pieces/${piece.id}-1.jpg` : '';
    return { item: { ...stockRow(shop, piece), image } };
  });

  office.get('/api/erpapp/stock-detail', ({ query }) => ({
    lines: (pieceOfId(query.id) ?? noSuchItem()).stones.map(({ stone, carats, colour }) => ({
      type: stone.gem === 'diamond' ? 'Diamond' : 'Colour stone',
      stone_name: GEMS[stone.gem].name,
      color: colour,
      pcs: stone.count,
      weight: carats,
    })),
  }));

  office.get('/api/erpapp/stock-photos', ({ query }) => {
    // Takes either parameter, stock_id first. An unknown piece gives an empty list here, where the
    // other lookups answer 404.
    const piece = pieceOfId(query.stock_id ?? query.item_id);
    return { images: piece ? photoPaths(piece) : [] };
  });

  office.get('/api/erpapp/stock-photo', async ({ query, reply }) => {
    const piece = pieceOfId(query.stock_id) ?? noSuchItem();
    // A missing or unreadable number means the first photo.
    const index = Number(query.n) || 0;
    // The count itself is already out of range, because numbering starts at 0: with 3 photos, n=3
    // is refused.
    if (index < 0 || index >= piece.photos) refuse('There is no such photo.', 404);
    // Rendering is asynchronous, and the width falls back to 640 when w is missing, unreadable or
    // 0.
    const photo = await photograph(piece.look, index, piece.photos, Number(query.w) || 640);
    void reply.type('image/jpeg');
    return photo;
  });
}
