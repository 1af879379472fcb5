import type { FastifyInstance } from 'fastify';

import { refuse, storefront, text } from '../family';
import type { ShopState } from '../state';

/** The hearts of a customer and the lists with names. */
export function wishlist(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);

  own.get('/wishlist', ({ who }) => ({
    items: shop.saved(who.id).map((stock_id) => ({ stock_id })),
  }));
  own.post('/wishlist', ({ who, body }) => {
    const id = Number(text(body.stock_id));
    if (!id) refuse('There is no such piece.', 404);
    shop.save(who.id, id, true);
  });
  own.delete('/wishlist/:id', ({ who, params }) => shop.save(who.id, Number(params.id), false));

  own.get('/wishlists', () => ({ wishlists: [] }));
}
