import type { Book } from './book';
import { seededBook } from './history';
import type { Customer } from '../data/people';
import { refuse, type Call } from '../router';
import { shopData, type ShopState } from '../state';

const booksOf = shopData(() => new Map<string, Book>());

/** The book of a user's account; undefined if the account has no ledger. */
export function bookOf(shop: ShopState, user: Customer): Book | undefined {
  const ledger = user.trade?.ledger;
  if (!ledger) return undefined;
  const books = booksOf(shop);
  if (!books.has(ledger)) {
    const owner = shop.customers.find(({ trade }) => trade?.ledger === ledger) ?? user;
    books.set(ledger, seededBook(shop, owner));
  }
  return books.get(ledger);
}

/**
 * A portal route that needs the book: `own.get('/metal', withBook(shop, (book, call) => …))`. It
 * is switched off for private customers, and reports a login that isn't linked to an account.
 */
export const withBook =
  (shop: ShopState, handler: (book: Book, call: Call<Customer>) => unknown) =>
  (call: Call<Customer>) => {
    if (!call.user.trade) refuse('This is switched off for your account.', 403, { disabled: true });
    const book = bookOf(shop, call.user);
    return book ? handler(book, call) : { has_ledger: false };
  };

/** Users with the role 'accounts' can't reserve or order. */
export const mayOrder = ({ trade }: Customer) => !!trade && trade.role !== 'accounts';

/** Buyers and viewers can't see the ledger or the outstanding amount. */
export const seesAccounts = ({ trade }: Customer) =>
  trade?.role === 'owner' || trade?.role === 'accounts';
