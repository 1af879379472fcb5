/*
 * Serves a customer's quotation or order as a PDF, and a stock summary as a web page. The PDF
 * route identifies the customer by the token in the query, then looks among the sales documents
 * and after that in the customer's book. The stock page is built as a string from the pieces in
 * stock, one row per category.
 */
import type { FastifyInstance } from 'fastify';

import { sumOf } from '../book/book';
import { bookOf } from '../book/lookup';
import { bookPdf } from '../book/pdf';
import { documentsOf } from '../book/records';
import { inStock } from '../records';
import { erp, refuse, storefront } from '../router';
import { salesDocPdf, salesDocsOf } from '../shopping/salesDocs';
import type { ShopState } from '../state';

/**
 * Categories appear in the order in which the stock first mentions them, because a Set keeps
 * insertion order. Sold-out categories get no row, since the list is drawn from the pieces
 * themselves.
 */
function stockReport(shop: ShopState) {
  const pieces = inStock(shop);
  const rows = [...new Set(pieces.map(({ design }) => design.category))].map((category) => {
    const own = pieces.filter(({ design }) => design.category === category);
    const grams = sumOf(own, ({ gross }) => gross).toFixed(1);
    const carats = sumOf(own, ({ diamonds }) => diamonds.carats).toFixed(2);
    return `<tr><td>${category}<td>${own.length}<td>${grams}<td>${carats}`;
  });
  // HTML allows the end tags of cells, rows and the page to be left out, so the rows can simply be
  // joined.
  return `<!doctype html><html lang="en"><meta name="viewport" content="width=device-width">
    <title>Stock by category</title>
    <style>
      body { margin: 20px; background: #fff; color: #1c2421; font: 14px system-ui, sans-serif }
      h1 { font: 22px serif } table { width: 100%; border-collapse: collapse }
      th, td { padding: 10px 0; border-bottom: 1px solid #e3dfd3; text-align: right }
      tr > :first-child { text-align: left }
    </style>
    <h1>Stock by category</h1>
    <table><tr><th>Category<th>Pieces<th>Grams<th>Carats${rows.join('')}</table>`;
}

export function documents(shop: ShopState, app: FastifyInstance) {
  // The customer's token is in the query; the header may carry a staff token.
  storefront(shop, app).open.get('/my-quotations/:id/pdf', ({ params, query, reply }) => {
    const user = shop.customerOf(query.token ?? '') ?? refuse('Sign-in required.', 401);
    const book = bookOf(shop, user);
    // Ids are numbers but the path parameter is a string, hence the conversion before comparing.
    const isAsked = ({ id }: { id: number }) => String(id) === params.id;
    // The owner is part of the condition, so another customer's id falls through to the book and
    // ends in the 404.
    const own = salesDocsOf(shop).find((doc) => isAsked(doc) && doc.customer_id === user.id);
    if (own) return reply.type('application/pdf').send(salesDocPdf(own, query.ccode));
    // Quotations are tried before orders, so a quotation wins if both lists hold the id. A
    // customer without a book passes both rounds without a match.
    for (const type of ['qo', 'po']) {
      const document = book && documentsOf(book, type, shop.now()).find(isAsked);
      if (!document) continue;
      return reply.type('application/pdf').send(bookPdf(book, type, document, query.ccode));
    }
    return refuse('There is no such document.', 404);
  });

  erp(shop, app).open.get('/api/reports/stock', ({ reply }) => {
    // Fastify sends a string as plain text unless the type is set first, and the browser would
    // then show the markup.
    void reply.type('text/html; charset=utf-8');
    return stockReport(shop);
  });
}
