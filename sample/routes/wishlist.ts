/*
 * Handles the pieces a customer has saved and the named lists that the customer owns. Saved pieces
 * live in the shop state, while the lists live in the `lists` array inside `wishlist`, shared by
 * the handlers of that call and gone when the process ends. The customer's handlers reach a list
 * through `find`, which sees only the caller's own, and a single line through `lineOf`, which may
 * first fill an empty list from the saved pieces. The PDF page is the exception: it looks through
 * the lists of all customers for one that is shared.
 */
import type { FastifyInstance } from 'fastify';

import type { Customer } from '../data/people';
import { pieceOfId } from '../data/pieces';
import { pdf } from '../pdf';
import { pieceRecord, shopPrice } from '../records';
import { refuse, storefront, text, type Body } from '../router';
import { somePieces } from '../shopping/orders';
import type { ShopState } from '../state';

interface Line {
  id: number;
  stock_id: number;
  qty: number;
  notes: string;
  voice_note: string;
  attachments: unknown[];
}
interface List {
  id: number;
  customer: number;
  name: string;
  description: string;
  shared: boolean;
  lines: Line[];
}

/** A customer's hearts and named wishlists. */
export function wishlist(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);

  own.get('/wishlist', ({ user }) => ({
    items: shop.saved(user.id).flatMap((id) => {
      const piece = pieceOfId(id);
      // A saved id that leads to no piece is dropped from the answer.
      return piece ? [{ ...pieceRecord(piece), pricecode: shopPrice(piece, user) }] : [];
    }),
  }));
  own.post('/wishlist', ({ user, body }) => {
    const piece = pieceOfId(text(body.stock_id));
    if (!piece) refuse('There is no such piece.', 404);
    shop.save(user.id, piece.id, true);
  });
  own.delete('/wishlist/:id', ({ user, params }) => shop.save(user.id, Number(params.id), false));

  const line = (stock_id: number, qty = 1, notes = ''): Line => ({
    id: shop.newId(),
    stock_id,
    qty,
    notes,
    voice_note: '',
    attachments: [],
  });
  const list = (customer: number, name: string, description = '', lines: Line[] = []): List => ({
    id: shop.newId(),
    customer,
    name,
    description,
    lines,
    shared: false,
  });
  const remarks = ['Could this be made in rose gold?'];
  // `remarks` has one entry, so the later lines get undefined and fall back to empty notes.
  const ideas = somePieces(7, 3).map(({ id }, index) => line(id, 1, remarks[index]));
  // Private customers get these lists, trade customers the pieces that they saved.
  const lists = [list(102, 'Anniversary', 'Ideas for June', ideas), list(102, 'For Mother')];

  // `share_url` is undefined for a private list, so JSON leaves the field out.
  const listRecord = ({ id, name, description, shared, lines }: List, site: string) => ({
    id,
    name,
    description,
    item_count: lines.length,
    is_shared: shared ? 1 : 0,
    share_url: shared ? `${site}/wishlist/${id}` : undefined,
  });
  // The array is new but the lists in it are the stored ones, so changes to a found list last.
  const ownLists = (who: Customer) => lists.filter(({ customer }) => customer === who.id);
  const find = (who: Customer, id: string | undefined) =>
    ownLists(who).find((one) => String(one.id) === id) ?? refuse('There is no such list.', 404);
  const siteOf = ({ protocol, host }: { protocol: string; host: string }) =>
    `${protocol}://${host}`;

  own.get('/wishlists', ({ user, request }) => ({
    wishlists: ownLists(user).map((one) => listRecord(one, siteOf(request))),
  }));
  own.post('/wishlists', ({ user, body, request }) => {
    if (!text(body.name)) refuse('Please give the list a name.');
    const made = list(user.id, text(body.name), text(body.description));
    lists.push(made);
    return { id: made.id, wishlist: listRecord(made, siteOf(request)) };
  });
  own.get('/wishlists/:id', ({ user, params, request }) => {
    const found = find(user, params.id);
    return {
      list: listRecord(found, siteOf(request)),
      items: found.lines.flatMap((one) => {
        const piece = pieceOfId(one.stock_id);
        // The line is spread last, so `id` is the line's id, not the piece's; `stock_id` still
        // names the piece.
        return piece
          ? [
              {
                ...pieceRecord(piece),
                name: piece.design.title,
                pricecode: shopPrice(piece, user),
                ...one,
              },
            ]
          : [];
      }),
    };
  });
  own.post('/wishlists/:id', ({ user, params, body, request }) => {
    const found = find(user, params.id);
    if (text(body.name)) found.name = text(body.name);
    if ('description' in body) found.description = text(body.description);
    // Both '1' and 1 share the list, '0' and 0 stop sharing it; plain truthiness would take the
    // text '0' as true.
    if ('is_shared' in body) found.shared = !!Number(body.is_shared);
    return { ...listRecord(found, siteOf(request)) };
  });
  own.delete('/wishlists/:id', ({ user, params }) => {
    // `find` must refuse before `splice` runs, since an index of -1 would delete the last list,
    // whoever owns it.
    lists.splice(lists.indexOf(find(user, params.id)), 1);
  });
  own.post('/wishlists/:id/clear', ({ user, params }) => {
    find(user, params.id).lines = [];
  });

  app.get<{ Params: { id: string } }>('/wishlist/:id', ({ params }, reply) => {
    // An unshared list and an unknown id get the same 404.
    const found = lists.find(({ id, shared }) => shared && String(id) === params.id);
    if (!found) refuse('This list is not shared.', 404);
    const rows = found.lines.map(
      ({ stock_id, qty }) => `${qty} x ${pieceOfId(stock_id)?.design.title}`,
    );
    return reply.type('application/pdf').send(pdf(found.name, rows));
  });

  own.post('/wishlists/:id/items', ({ user, params, body }) => {
    const piece = pieceOfId(text(body.stock_id));
    if (!piece) refuse('There is no such piece.', 404);
    const { lines } = find(user, params.id);
    // A piece already in the list raises the quantity of its line: 2 more on a line of 3 make 5,
    // and the answer carries the existing line's id.
    const same = lines.find(({ stock_id }) => stock_id === piece.id);
    // Missing, zero, negative or unreadable quantities become 1.
    const qty = Math.max(1, Number(body.qty) || 1);
    if (same) same.qty += qty;
    else lines.push(line(piece.id, qty, text(body.notes)));
    return { id: (same ?? lines.at(-1))!.id };
  });
  function lineOf(who: Customer, { id, line: wanted = '' }: Record<string, string>) {
    const found = find(who, id);
    // An empty list shows the saved pieces as "saved-<piece>"; the first change makes them its own.
    if (!found.lines.length && wanted.startsWith('saved-')) {
      // Called through an arrow, because `map` would otherwise pass the index to `line` as the
      // quantity.
      found.lines = shop.saved(who.id).map((piece) => line(piece));
    }
    // Filling gives the lines new ids while the client may still hold "saved-12", so both forms
    // are accepted.
    return (
      found.lines.find((one) => [`${one.id}`, `saved-${one.stock_id}`].includes(wanted)) ??
      refuse('This piece is no longer in the list.', 404)
    );
  }
  own.post('/wishlists/:id/items/:line', ({ user, params, body }) => {
    const changed = lineOf(user, params);
    // Fields left out of the body keep their value.
    const { qty, notes, voice_note, attachments }: Body = body;
    if (qty !== undefined) changed.qty = Math.max(1, Number(qty) || 1);
    if (notes !== undefined) changed.notes = text(notes);
    if (voice_note !== undefined) changed.voice_note = text(voice_note);
    if (Array.isArray(attachments)) changed.attachments = attachments;
  });
  own.delete('/wishlists/:id/items/:line', ({ user, params }) => {
    const found = find(user, params.id);
    // Must come before the filter: on an empty list it fills `found.lines` first, and the filter
    // then removes one piece and keeps the others.
    const gone = lineOf(user, params);
    found.lines = found.lines.filter((one) => one !== gone);
  });
}
