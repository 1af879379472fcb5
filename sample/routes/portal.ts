import type { FastifyInstance } from 'fastify';

import type { Customer } from '../data/people';
import { allPieces } from '../data/pieces';
import { day, invoicesOf, outstandingOf, statementOf } from '../data/purchases';
import { enquire, enquiryRecord, lineOf } from '../enquiries';
import { portal, refuse, text, type Body } from '../family';
import { hold, holdOn, holdRecord, runs } from '../holds';
import type { ShopState } from '../state';
import {
  facets,
  inStock,
  photo,
  searchStock,
  sorted,
  stockRecord,
  suggestions,
  symbolOf,
  tradePrice,
} from '../stock';

const DAY = 86_400_000;
const list = (value: unknown): Body[] => (Array.isArray(value) ? value : []);

/** What the house offers its trade customers: who they are here, stock, holds and requests. */
export function businessPortal(shop: ShopState, app: FastifyInstance) {
  const all = portal(shop, app);
  const trade = (customer: Customer) =>
    customer.trade ?? refuse('This is switched off for your account.', 403, { disabled: true });

  all.get('/portal/me', ({ who }) => {
    const { role, business, currency, ledger } = trade(who);
    const symbol = symbolOf(currency);
    return { role, business, has_ledger: !!ledger, currency: { code: currency, symbol } };
  });
  all.get('/features', ({ who }) => {
    trade(who);
    return { features: shop.features };
  });

  all.get('/dashboard', ({ who, query }) => {
    const { ledger, business, currency, role } = trade(who);
    const profile = { name: `${who.firstname} ${who.lastname}`, ledger: { name: business } };
    if (!ledger) return { has_ledger: false, profile };
    const now = shop.now();
    const invoices = invoicesOf(who, now, (piece) => tradePrice(piece, who));
    const [from, to] = [Date.parse(query.from ?? ''), Date.parse(query.to ?? '')];
    const money = {
      outstanding: outstandingOf(invoices, now, symbolOf(currency)),
      statement: statementOf(invoices, from || now - 365 * DAY, to ? to + DAY : now),
    };
    return {
      has_ledger: true,
      profile,
      ...(role === 'buyer' || role === 'viewer' ? { role_limited: true } : money),
      orders: invoices.slice(0, 8).map(({ no, at, lines }) => ({
        no: no.replace('INV', 'PO'),
        date: day(at - 20 * DAY),
        qty: lines.reduce((sum, { pcs }) => sum + pcs, 0),
      })),
      memo: allPieces()
        .slice(40, 45)
        .map((piece, index) => ({
          voucher_no: index < 3 ? 'MEMO-318' : 'MEMO-322',
          date: day(now - (index < 3 ? 18 : 5) * DAY),
          days_out: index < 3 ? 18 : 5,
          ...{ stock_id: piece.id, design: piece.design.code, item: piece.number },
          category: piece.design.category,
          image: piece.photos ? photo(piece, 0, 240) : '',
          ...{ quantity: 1, returned: 0, balance: 1 },
        })),
    };
  });

  all.get('/stock', ({ who, query }) => {
    trade(who);
    const found = searchStock(shop, query, who);
    const [offset, limit] = [Number(query.offset) || 0, Number(query.limit) || 15];
    return {
      price_visible: who.prices !== false,
      total: found.length,
      products: found.slice(offset, offset + limit).map((piece) => stockRecord(shop, piece, who)),
    };
  });
  all.get('/filters', ({ who, query }) => {
    trade(who);
    return facets(shop, query, who);
  });
  all.get('/search-suggest', ({ query }) => suggestions(shop, query.q ?? ''));

  const rail =
    (fits: (a: (typeof pieces)[number], b: (typeof pieces)[number]) => boolean, reason: string) =>
    ({ who, query }: { who: Customer; query: Body }) => {
      const piece = pieces.find(({ id }) => String(id) === query.id);
      if (!piece) refuse('There is no such piece.', 404);
      const near = sorted(
        inStock(shop).filter(
          (other) => other.photos && other.design !== piece.design && fits(piece, other),
        ),
        (other) => Math.abs((other.price ?? 1500) - (piece.price ?? 1500)),
      );
      const items = near.slice(0, 12).map((other) => ({
        ...stockRecord(shop, other, who),
        match_reason: reason.replace('{}', other.design.collection),
      }));
      return { items };
    };
  const pieces = allPieces();
  all.get(
    '/complete-the-look',
    rail(
      (a, b) => a.colour === b.colour && a.design.category !== b.design.category,
      'Same gold, from {}',
    ),
  );
  all.get(
    '/similar-styles',
    rail(
      (a, b) => a.design.category === b.design.category && a.design.sub === b.design.sub,
      'Same style',
    ),
  );

  all.get('/saved', ({ who }) => ({ ids: shop.saved(who.id) }));
  all.post('/saved', ({ who, body }) => shop.save(who.id, Number(body.stock_id), !!body.saved));

  all.get('/holds', ({ who }) => ({
    holds: shop.holds
      .filter(({ customer }) => customer === who.id)
      .map((one) => holdRecord(shop, one)),
  }));
  const placeHold = (customer: Customer, { items, hours }: Body) => {
    for (const { id } of list(items)) {
      const piece = inStock(shop).find((one) => String(one.id) === String(id));
      if (!piece) refuse('This piece has been sold meanwhile.', 409);
      const held = holdOn(shop, piece.id);
      if (held?.customer === customer.id) refuse('You already hold this piece.', 409);
      if (held || piece.reserved) refuse('Another client holds this piece.', 409);
      hold(shop, customer.id, piece.id, Number(hours) || 24);
    }
    return { message: 'We will hold it and confirm in Requests.' };
  };
  all.post('/holds/release', ({ who, body }) => {
    const own = shop.holds.find(
      (one) =>
        one.customer === who.id &&
        String(one.piece) === text(body.stock_id) &&
        runs(one, shop.now()),
    );
    if (!own) refuse('There is no hold on this piece.', 404);
    own.released = true;
  });

  all.post('/request', ({ who, body }) => {
    const { type, note, items, photos, ...fields } = body;
    if (type === 'hold') return placeHold(who, body);
    if (!text(type)) refuse('What is this request about?');
    const written = Object.entries(fields).filter(
      ([field, value]) => text(value) && !['channel', 'correlation_id'].includes(field),
    );
    const request = enquire(shop, who.id, {
      kind: text(type),
      note: text(note),
      lines: linesOf(items),
      text: [
        ...written.map(([field, value]) => `${field.replaceAll('_', ' ')}: ${text(value)}`),
        ...(list(photos).length ? [`${list(photos).length} photos`] : []),
      ],
    });
    return { id: request.id, message: 'Our team has your request and will reply soon.' };
  });

  const linesOf = (items: unknown) =>
    list(items).map(({ id, qty, comment }) => lineOf(Number(id), Number(qty) || 1, text(comment)));
  const ownEnquiries = (customer: Customer) =>
    shop.enquiries.filter((one) => one.customer === customer.id);
  all.get('/enquiries', ({ who }) => ({ requests: ownEnquiries(who).map(enquiryRecord) }));
  all.post('/enquiries', ({ who, body }) => {
    trade(who);
    const lines = linesOf(body.items);
    if (!lines.length) refuse('Choose at least one piece.');
    const kind = text(body.kind) || 'quotation';
    const request = enquire(shop, who.id, { kind, note: text(body.note), lines });
    return { id: request.id, message: 'Our team will reply shortly.' };
  });
  all.post('/enquiries/reply', ({ who, body }) => {
    const enquiry = ownEnquiries(who).find(({ id }) => String(id) === text(body.id));
    if (!enquiry) refuse('There is no such request.', 404);
    if (!text(body.text)) refuse('The reply is empty.');
    enquiry.replies.push({ at: shop.now(), text: text(body.text) });
  });
}
