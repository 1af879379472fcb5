import type { FastifyInstance } from 'fastify';

import { allPieces } from '../data/pieces';
import { day, invoicesOf, outstandingOf, statementOf } from '../data/purchases';
import { photo, symbolOf, tradePrice } from '../records';
import { portal, refuse } from '../router';
import type { ShopState } from '../state';

const DAY = 86_400_000;

/** Who a customer is to the house, and how the account stands. */
export function businessPortal(shop: ShopState, app: FastifyInstance) {
  const all = portal(shop, app);

  all.get('/portal/me', ({ user: { trade } }) => {
    const code = trade?.currency ?? 'USD';
    const currency = { code, symbol: symbolOf(code) };
    const { role, business, ledger } = trade ?? { role: 'customer' };
    return { role, business, has_ledger: !!ledger, currency };
  });
  all.get('/features', ({ user }) => ({
    // Who buys for themselves asks for prices, but neither reserves nor orders by the dozen.
    features: user.trade ? shop.features : { hold: false, purchase_order: false, ...shop.features },
  }));

  all.get('/dashboard', ({ user, query }) => {
    const { ledger, business, currency, role } =
      user.trade ?? refuse('This is switched off for your account.', 403, { disabled: true });
    const profile = { name: `${user.firstname} ${user.lastname}`, ledger: { name: business } };
    if (!ledger) return { has_ledger: false, profile };
    const now = shop.now();
    const invoices = invoicesOf(user, now, (piece) => tradePrice(piece, user));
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
      memo: [...memo('MEMO-318', 18, 40, now), ...memo('MEMO-322', 5, 43, now)],
    };
  });
}

/** Three pieces that are with the customer on approval. */
const memo = (voucher_no: string, days_out: number, from: number, now: number) =>
  allPieces()
    .slice(from, from + 3)
    .map((piece) => ({
      ...{ voucher_no, days_out, date: day(now - days_out * DAY) },
      ...{ stock_id: piece.id, design: piece.design.code, item: piece.number },
      category: piece.design.category,
      image: piece.photos ? photo(piece, 0, 240) : '',
      ...{ quantity: 1, returned: 0, balance: 1 },
    }));
