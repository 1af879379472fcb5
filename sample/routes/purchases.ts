/*
 * Shows a customer what was invoiced to them, as a searchable list and as yearly reports, and
 * keeps the choice of a monthly statement. The lists and reports are computed from the Book on
 * each request. The statement choice is the only thing stored: a set of login ids in the shop's
 * data, in which absence means no statement.
 */
import type { FastifyInstance } from 'fastify';

import { day, piecesIn, type Book } from '../book/book';
import { seesAccounts, withBook } from '../book/lookup';
import { mentions, pageOf } from '../book/paging';
import { lineRecord, weightOf } from '../book/records';
import { categoriesOf, categoryOf, reportOf, yearOf } from '../book/reports';
import type { Customer } from '../data/people';
import { idIn } from '../data/pieces';
import { portal, refuse, type Call } from '../router';
import { shopData, type ShopState } from '../state';

/** The logins that get their statement by e-mail every month. */
const subscribersOf = shopData(() => new Set<number>());

/** The year of the latest invoice, so that a report in early January isn't empty. */
const latestYear = ({ invoices }: Book) => yearOf(invoices[0]?.at ?? Date.now());

/**
 * The dates are compared as text, which relies on day putting the year first; both ends are
 * included. Without an end date, '9999' sorts after any present-day year.
 */
function purchaseItems(book: Book, { query }: Call<Customer>) {
  const { from = '', to = '9999', q, category, page } = query;
  // One line has to meet both the search and the category, but the invoice is then returned with
  // all its lines.
  const found = book.invoices.filter(
    ({ no, at, lines }) =>
      day(at) >= from &&
      day(at) <= to &&
      lines.some(
        (line) =>
          mentions(q, no, line.piece.number, line.piece.design.code) &&
          (!category || String(idIn('categories', categoryOf(line))) === category),
      ),
  );
  const { rows, total, per } = pageOf(found, page);
  // The categories come from the whole book, so the choices don't shrink with the filter. In the
  // items, qty is the result of weightOf and replaces any qty from lineRecord; the number of
  // pieces is in pcs.
  return {
    total,
    per,
    categories: categoriesOf(book).map((name) => ({ id: idIn('categories', name), name })),
    invoices: rows.map(({ id, no, at, amount, lines }) => ({
      id,
      no,
      amount,
      date: day(at),
      pcs: piecesIn(lines),
      items: lines.map((line) => ({ ...lineRecord(line), qty: weightOf(line) })),
    })),
  };
}

/** What a trade customer has bought, and the monthly statement. */
export function purchases(shop: ShopState, app: FastifyInstance) {
  const own = portal(shop, app);

  own.get('/purchase-items', withBook(shop, purchaseItems));
  own.get(
    '/purchases',
    withBook(shop, (book) => {
      // Passes on three fields only. The whole report is returned by the next route, after
      // seesAccounts has been asked.
      const { year, by_category, top_designs } = reportOf(book, latestYear(book));
      return { year, by_category, top_designs };
    }),
  );
  own.get(
    '/reports',
    withBook(shop, (book, { user, query }) => {
      if (!seesAccounts(user))
        refuse('Your login does not include accounts.', 403, { disabled: true });
      // A year that is missing or not a number becomes NaN, and zero is falsy too, so both fall
      // back to the latest year.
      return reportOf(book, Number(query.year) || latestYear(book), query.category);
    }),
  );

  const prefsOf = ({ id, email }: Customer) => ({
    prefs: { monthly_statement: subscribersOf(shop).has(id), statement_email: email },
  });
  own.get('/prefs', ({ user }) => prefsOf(user));
  own.post('/prefs', ({ user, body }) => {
    if (body.monthly_statement) subscribersOf(shop).add(user.id);
    else subscribersOf(shop).delete(user.id);
    // Reads the set again, so the answer shows the choice just made. Sending the same choice twice
    // changes nothing.
    return prefsOf(user);
  });
}
