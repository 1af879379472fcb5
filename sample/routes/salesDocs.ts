/*
 * Keeps a customer's quotations and purchase orders made in the storefront, and lists them
 * together with those from the customer's book. One loop sets up the same three routes for both
 * types: list, single document and creation. New documents are appended to one list shared by all
 * customers, so each read filters by customer first. The combined list brings both sources into
 * one shape before sorting.
 */
import type { FastifyInstance } from 'fastify';

import { day } from '../book/book';
import { bookOf } from '../book/lookup';
import { documentsOf } from '../book/records';
import { firmOf } from '../data/config';
import type { Customer } from '../data/people';
import { accountSymbol, symbolOf } from '../records';
import { refuse, storefront } from '../router';
import { createSalesDoc, salesDocsOf } from '../shopping/salesDocs';
import type { ShopState } from '../state';

/**
 * The const assertion keeps the types literal, so type in the loop isn't widened to any string.
 */
const PATHS = [
  ['quotation', '/quotations'],
  ['po', '/purchase-orders'],
] as const;

/**
 * Only po is tested, because quotations are called quotation in the storefront and qo in the book,
 * and both must give the same kind.
 */
const kindOf = (type: string) => (type === 'po' ? 'normalpo' : 'normalquotation');
const amountText = (symbol: string, amount: number) => symbol + amount.toLocaleString('en-US');

/** A customer's own quotations and purchase orders. */
export function salesDocs(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);
  // Documents are stored oldest first, so reversing shows the newest first. The filter has made a
  // new array, which leaves the shared list in its order.
  const docsOf = (user: Customer) =>
    salesDocsOf(shop)
      .filter(({ customer_id }) => customer_id === user.id)
      .reverse();

  for (const [type, path] of PATHS) {
    const ofType = (user: Customer) => docsOf(user).filter((doc) => doc.type === type);
    own.get(path, ({ user }) => ({ docs: ofType(user) }));
    own.get(`${path}/:id`, ({ user, params }) => ({
      doc:
        ofType(user).find(({ id }) => String(id) === params.id) ??
        refuse('There is no such document.', 404),
    }));
    own.post(path, ({ user, body }) => {
      // The number counts the documents of all customers and both types: with four stored, the
      // next gets 5. It has to be taken before the push.
      const doc = createSalesDoc(type, user, body, salesDocsOf(shop).length + 1, shop.now());
      salesDocsOf(shop).push(doc);
      return { doc };
    });
  }

  function bookDocuments(user: Customer, ccode?: string) {
    const book = bookOf(shop, user);
    // A customer without a book still gets their storefront documents.
    if (!book) return [];
    const symbol = accountSymbol(user, ccode);
    return ['qo', 'po'].flatMap((type) =>
      documentsOf(book, type, shop.now()).map(({ id, no, at, status, amount }) => ({
        id,
        status,
        doc_kind: kindOf(type),
        invno: no,
        created_at: day(at),
        amount: amountText(symbol, amount),
      })),
    );
  }

  // A storefront document without a total shows no amount instead of a zero. Its currency is the
  // firm's, while the book's documents use the account's symbol. Sorting compares the dates as
  // text, newest first.
  own.get('/my-quotations', ({ user, query }) => ({
    docs: [
      ...docsOf(user).map(({ id, type, doc_number, created_at, status, grand_total }) => ({
        id,
        status,
        doc_kind: kindOf(type),
        invno: doc_number,
        created_at,
        amount: grand_total ? amountText(symbolOf(firmOf(query.ccode).currency), grand_total) : '',
      })),
      ...bookDocuments(user, query.ccode),
    ].sort((a, b) => b.created_at.localeCompare(a.created_at)),
  }));
}
