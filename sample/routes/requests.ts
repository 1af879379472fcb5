/*
 * Takes what customers ask for: holds on pieces, enquiries of several kinds and replies to them. A
 * hold is placed at once in the shop's holds, while other requests become enquiries, which are
 * then given to fulfilLater. Each customer sees and changes only their own holds and enquiries,
 * because every lookup filters by holder or customer first.
 */
import type { FastifyInstance } from 'fastify';

import { fulfilLater } from '../book/fulfil';
import { mayOrder } from '../book/lookup';
import type { Customer } from '../data/people';
import { enquire, enquiryRecord, lineOf } from '../enquiries';
import { hold, holdOn, holdRecord, isActive, isHolder } from '../holds';
import { inStock } from '../records';
import { portal, refuse, text, type Body } from '../router';
import type { ShopState } from '../state';

const NO_ORDERS = 'Your login does not include orders.';

/**
 * Anything that isn't an array counts as an empty list, so callers can loop without a check.
 */
const list = (value: unknown): Body[] => (Array.isArray(value) ? value : []);
const linesOf = (items: unknown) =>
  list(items).map(({ id, stock_id, code, qty, comment }) => {
    // A missing or unreadable id becomes 0 and a missing quantity 1.
    const line = lineOf(Number(id ?? stock_id) || 0, Number(qty) || 1, text(comment));
    // A typed code, or a request about a whole order, has no piece.
    return line.piece ? line : { ...line, code: text(code) };
  });

/** Customers' requests: holds, quotations, purchase orders and repairs. */
export function requests(shop: ShopState, app: FastifyInstance) {
  const all = portal(shop, app);

  all.get('/holds', ({ user }) => ({
    holds: shop.holds
      .filter((one) => isHolder(shop, user, one))
      .map((one) => holdRecord(shop, one)),
  }));
  all.post('/holds/release', ({ user, body }) => {
    // isActive matters here: the same customer may have an earlier hold on the same piece, which
    // must not be found in place of the present one.
    const own = shop.holds.find(
      (one) =>
        isHolder(shop, user, one) &&
        String(one.piece) === text(body.stock_id) &&
        isActive(one, shop.now()),
    );
    if (!own) refuse('There is no hold on this piece.', 404);
    // The hold is marked, not removed, so it stays in the list of holds.
    own.released = true;
  });

  /** All of them or none. */
  function placeHolds(customer: Customer, { items, hours }: Body) {
    if (!mayOrder(customer)) refuse(NO_ORDERS, 403);
    // Every piece is checked before the first hold is placed. If the second of three has been
    // sold, the refusal ends the request here and none is held.
    const pieces = list(items).map(({ id }) => {
      const piece = inStock(shop).find((one) => String(one.id) === String(id));
      if (!piece) refuse('This piece has been sold meanwhile.', 409);
      const held = holdOn(shop, piece.id);
      // The customer's own hold is tested first, or they would be told that another client has the
      // piece.
      if (held && isHolder(shop, customer, held)) refuse('You already hold this piece.', 409);
      if (held || piece.reserved) refuse('Another client holds this piece.', 409);
      return piece;
    });
    // Without a usable number of hours, a hold is placed for 24.
    for (const { id } of pieces) hold(shop, customer.id, id, Number(hours) || 24);
    return { message: 'We will hold it and confirm in Requests.' };
  }

  all.post('/request', ({ user, body }) => {
    // Whatever isn't named here lands in fields, so a form can send fields of its own without a
    // change to this code.
    const { type, note, items, attachments: photos, ...fields } = body;
    if (type === 'hold') return placeHolds(user, body);
    if (!text(type)) refuse('What is this request about?');
    // Empty fields are left out of the text, as are two that aren't meant for reading. fulfilLater
    // still gets all of them.
    const written = Object.entries(fields).filter(
      ([field, value]) => text(value) && !['channel', 'correlation_id'].includes(field),
    );
    // The field's name becomes its label: ring_size with the value 52 reads "ring size: 52".
    const lines = written.map(([field, value]) => `${field.replaceAll('_', ' ')}: ${text(value)}`);
    const enquiry = enquire(shop, user.id, {
      kind: text(type),
      note: text(note),
      lines: linesOf(items),
      text: [...lines, ...(list(photos).length ? [`${list(photos).length} photos`] : [])],
    });
    fulfilLater(shop, user, enquiry, fields);
    return { id: enquiry.id, message: 'Our team has your request and will reply soon.' };
  });

  const own = (who: Customer) => shop.enquiries.filter(({ customer }) => customer === who.id);
  all.get('/enquiries', ({ user }) => ({ requests: own(user).map(enquiryRecord) }));
  all.post('/enquiries', ({ user, body }) => {
    const lines = linesOf(body.items);
    if (!lines.length) refuse('Choose at least one piece.');
    const kind = text(body.kind) || 'quotation';
    // Only a purchase order needs the right to order; a quotation, which is also the default, is
    // open to each login.
    if (kind === 'purchase_order' && !mayOrder(user)) refuse(NO_ORDERS, 403);
    const enquiry = enquire(shop, user.id, { kind, note: text(body.note), lines });
    fulfilLater(shop, user, enquiry);
    return { id: enquiry.id, message: 'Our team will reply shortly.' };
  });
  all.post('/enquiries/reply', ({ user, body }) => {
    // The search covers the customer's own enquiries, so another customer's id gets the same
    // answer as an unknown one.
    const enquiry = own(user).find(({ id }) => String(id) === text(body.id));
    if (!enquiry) refuse('There is no such request.', 404);
    if (!text(body.text)) refuse('The reply is empty.');
    enquiry.replies.push({ at: shop.now(), text: text(body.text) });
  });
}
