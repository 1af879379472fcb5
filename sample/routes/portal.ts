/*
 * Tells the app what a customer's trade account may do and where it stands. Role, features and
 * balance are read from the customer and from the book on each request, and nothing is changed.
 * Customers without a trade account still get answers from the first two routes, but not from the
 * dashboard.
 */
import type { FastifyInstance } from 'fastify';

import { outstandingOf, statementOf } from '../book/accounts';
import { bookOf, mayOrder, seesAccounts } from '../book/lookup';
import { documentRecord, documentsOf, memoRecords } from '../book/records';
import { accountSymbol, currencyOf, symbolOf } from '../records';
import { portal, refuse } from '../router';
import type { ShopState } from '../state';

/** The customer's trade account: its features, role and balance. */
export function businessPortal(shop: ShopState, app: FastifyInstance) {
  const all = portal(shop, app);

  all.get('/portal/me', ({ user, query }) => {
    const code = currencyOf(user, query.ccode);
    const currency = { code, symbol: symbolOf(code) };
    // The fallback has no business or ledger, so a private customer gets `has_ledger: false`.
    const { role, business, ledger } = user.trade ?? { role: 'customer' };
    return { role, business, has_ledger: !!ledger, currency };
  });
  // Features are listed only to switch them off, as spreading null adds nothing. The shop's own
  // settings come last and override the role's.
  all.get('/features', ({ user }) => ({
    features: {
      // Private customers and accountants can request quotations, but neither reserve nor order.
      ...(mayOrder(user) ? null : { hold: false, purchase_order: false }),
      ...(seesAccounts(user) ? null : { reports: false }),
      ...shop.features,
    },
  }));

  all.get('/dashboard', ({ user, query }) => {
    const { business } =
      user.trade ?? refuse('This is switched off for your account.', 403, { disabled: true });
    const profile = { name: `${user.firstname} ${user.lastname}`, ledger: { name: business } };
    const book = bookOf(shop, user);
    if (!book) return { has_ledger: false, profile };
    // Read once, so the balance, statement, orders and memos all refer to the same moment.
    const now = shop.now();
    return {
      has_ledger: true,
      profile,
      ...(seesAccounts(user)
        ? {
            outstanding: { ...outstandingOf(book, now), symbol: accountSymbol(user, query.ccode) },
            statement: statementOf(book, now, query),
          }
        : { role_limited: true }),
      orders: documentsOf(book, 'po', now).map(documentRecord),
      memo: memoRecords(book, now),
    };
  });
}
