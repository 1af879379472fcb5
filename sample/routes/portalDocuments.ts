/*
 * Serves the papers of a trade customer: documents with their lines and PDFs, shipments and stone
 * certificates. Apart from the lookup of a single report number, the routes are wrapped in
 * `withBook`, which supplies the customer's book. `documentOf` finds a document for both the items
 * and the PDF route, and the record builders turn book entries into what the app shows.
 */
import type { FastifyInstance } from 'fastify';

import { day, invoiceState, lineState, piecesIn, sumOf } from '../book/book';
import type { Book, Invoice, LineState } from '../book/book';
import { withBook } from '../book/lookup';
import { mentions, pageOf } from '../book/paging';
import { bookPdf } from '../book/pdf';
import {
  documentRecord,
  documentsOf,
  lineRecord,
  pieceFields,
  shipmentFields,
  weightOf,
} from '../book/records';
import { allPieces, shapeOf } from '../data/pieces';
import { accountSymbol } from '../records';
import { portal, refuse } from '../router';
import type { ShopState } from '../state';

/**
 * Typed by `LineState`, so a new state fails to compile until it has a label here.
 */
const LINE_STATUS: Record<LineState, string> = {
  not_started: 'Pending',
  wip: 'In production',
  ready: 'Ready',
  invoiced: 'Invoiced',
  dispatched: 'Dispatched',
  delivered: 'Delivered',
};

/**
 * The report number is appended directly, so each entry must end where the number belongs.
 */
const REPORT_CHECKS: Record<string, string> = {
  GIA: 'https://www.gia.edu/report-check?reportno=',
  IGI: 'https://www.igi.org/verify-your-report/?r=',
};

function shipmentRecord({ owner }: Book, invoice: Invoice, ccode?: string) {
  const { id, at, amount, lines, charges, shipment } = invoice;
  // Up to 40 of the charges count as freight and the rest as insurance: 65 becomes 40 and 25,
  // while 30 becomes 30 and 0. Without charges neither field is sent.
  const freight = Math.min(charges, 40);
  const symbol = accountSymbol(owner, ccode);
  // Spaces are removed for the link only. Without a shipment this is undefined, and so is the
  // link.
  const tracking = shipment?.tracking.replaceAll(' ', '');
  return {
    id,
    amount,
    date: day(at),
    pcs: piecesIn(lines),
    ...shipmentFields(invoice),
    status: shipment ? LINE_STATUS[invoiceState(invoice)] : 'Invoiced — awaiting dispatch',
    tracking_url: tracking && `https://track.courier.example/${tracking}`,
    ship_to: [owner.address, owner.city].filter(Boolean).join(', '),
    gross_weight: `${sumOf(lines, weightOf).toFixed(2)} g`,
    ...(charges && { freight: symbol + freight, insurance: symbol + (charges - freight) }),
    items: lines.map(lineRecord),
  };
}

/** One certificate for each report number, from the first invoice with that piece. */
function certificatesOf({ invoices }: Book) {
  // Makes one row per stone with a report, so a piece with two reported stones gives two rows and
  // one without reports gives none.
  const all = invoices.flatMap(({ no, at, lines }) =>
    lines.flatMap(({ piece }) =>
      piece.stones
        .filter(({ report }) => report)
        .map((stone) => ({
          ...pieceFields(piece),
          lab: stone.lab,
          cert_no: stone.report,
          invoice_no: no,
          date: day(at),
          type: 'Diamond',
          shape: shapeOf(stone),
          carat: stone.carats.toFixed(2),
          color: stone.colour,
          clarity: stone.clarity,
          in_piece: true,
        })),
    ),
  );
  // Compares row objects, so of several rows with one number only the last remains. That is the
  // first invoice as long as `invoices` runs newest first.
  return all.filter((one) => one === all.findLast(({ cert_no }) => cert_no === one.cert_no));
}

/** A customer's invoices, quotations and orders, with the shipments and reports that go with them. */
export function portalDocuments(shop: ShopState, app: FastifyInstance) {
  const own = portal(shop, app);
  // The type selects which documents are searched, and the id is compared as text because it comes
  // from the path.
  const documentOf = (book: Book, { type, id }: Record<string, string>) =>
    documentsOf(book, type, shop.now()).find((document) => String(document.id) === id) ??
    refuse('There is no such document.', 404);

  own.get(
    '/docs',
    withBook(shop, (book, { query }) => ({
      docs: documentsOf(book, query.type, shop.now()).map(documentRecord),
    })),
  );

  own.get(
    '/docs/:type/:id/items',
    withBook(shop, (book, { params }) => {
      const { id, lines } = documentOf(book, params);
      // Looked up by id in both lists whatever the type. A document found in neither, such as a
      // quotation, gets no header and no progress, so ids must not repeat between kinds of
      // document.
      const invoice = book.invoices.find((one) => one.id === id);
      const ordered = book.orders.find((one) => one.id === id)?.lines;
      return {
        header: invoice && {
          status: LINE_STATUS[invoiceState(invoice)],
          ...shipmentFields(invoice),
        },
        items: lines.map((line) => {
          // Matches by identity, not content: the document must hold the very line objects of the
          // order, or the progress would be lost.
          const made = ordered?.find((one) => one === line);
          const progress = made && {
            status: LINE_STATUS[lineState(made)],
            ...shipmentFields(made.invoice),
          };
          // Progress is spread last so that its status and shipment fields win over those of the
          // plain line.
          return { ...lineRecord(line), ...progress };
        }),
      };
    }),
  );

  own.get(
    '/docs/:type/:id/pdf',
    withBook(shop, (book, { params, query, reply }) => {
      // The document is found before the content type is set, so a 404 isn't labelled as a PDF.
      const file = bookPdf(book, params.type ?? '', documentOf(book, params), query.ccode);
      void reply.type('application/pdf');
      return file;
    }),
  );

  own.get(
    '/shipments',
    withBook(shop, (book, { query }) => ({
      shipments: book.invoices.map((invoice) => shipmentRecord(book, invoice, query.ccode)),
    })),
  );

  own.get(
    '/my-certificates',
    withBook(shop, (book, { query }) => {
      const all = certificatesOf(book);
      const found = all.filter(({ cert_no, shape, design }) =>
        mentions(query.q, cert_no, shape, design),
      );
      const { rows, total, per } = pageOf(found, query.page);
      // Counts cover all certificates, not just those found, so the labs and their numbers stay
      // the same while the customer searches.
      const labs = [...new Set(all.map(({ lab }) => lab))].sort().map((lab) => ({
        lab,
        count: all.filter((one) => one.lab === lab).length,
      }));
      return { certificates: rows, total, per, labs };
    }),
  );

  // Searches the stones of all pieces, not just those the customer bought.
  own.get('/certificate', ({ query: { no } }) => {
    const stones = allPieces().flatMap((piece) => piece.stones);
    // The test for a report matters when no number is given: undefined would otherwise equal the
    // missing report of an uncertified stone.
    const lab = stones.find(({ report }) => report && report === no)?.lab;
    if (!lab) refuse('We have no report with this number.', 404);
    return { certificate: { number: no, name: lab, external: `${REPORT_CHECKS[lab]}${no}` } };
  });
}
