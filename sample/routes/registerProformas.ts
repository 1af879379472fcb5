/*
 * Lets counter staff save proformas to an outside register and read them back as lists, invoices
 * and stored PDF files. The register's mode is asked on each request and decides the path: when
 * ready, a proforma is saved at once; when offline, it waits for the register; when not ready,
 * it's refused. readOrder checks the whole body and resolves its ids first, so what is saved or
 * queued is already complete.
 */
import type { FastifyInstance } from 'fastify';

import { holdsQuery } from './counterRegister';
import { firmOf } from '../data/config';
import { registerMode, whenReady } from '../register/connection';
import { registerCustomerOf } from '../register/customers';
import { invoiceOf, invoicePdf } from '../register/invoice';
import { registerPage } from '../register/paging';
import { registerPieceOf } from '../register/pieces';
import { REGISTER_CURRENCIES } from '../register/pricing';
import {
  addProforma,
  isoDay,
  proformaOf,
  proformaRow,
  proformasOf,
  type ProformaOrder,
} from '../register/proformas';
import { refuse, storefrontStaff, text, type Body } from '../router';
import type { ShopState } from '../state';

const NOT_READY = 'GoldLab is closed for its daily backup.';
const UNREACHABLE = 'GoldLab cannot be reached.';

/**
 * A quantity that is missing, zero or not a number becomes 1. A price that was sent wins over the
 * piece's own, even when it is 0, because ?? gives way only to null and undefined. A piece without
 * a price comes out as 0.
 */
function readLine(riga: Body) {
  const entry = registerPieceOf(riga.oggetto_id) ?? refuse('A line names an unknown piece.');
  return {
    entry,
    quantita: Number(riga.quantita) || 1,
    prezzo: Number(riga.prezzo ?? entry.record.prezzo_vendita) || 0,
    sconto_perc: Number(riga.sconto_perc) || 0,
  };
}

function readOrder(shop: ShopState, body: Body): ProformaOrder {
  const data_doc = text(body.data) || isoDay(shop.now());
  // The pattern fixes the shape and Date.parse the sense: 2024-13-01 has the right shape but no
  // such month, and is refused by the second test.
  if (!/^\d{4}-\d\d-\d\d$/.test(data_doc) || Number.isNaN(Date.parse(data_doc))) {
    refuse('Write the date as YYYY-MM-DD.');
  }
  if (!Array.isArray(body.righe) || !body.righe.length) refuse('A proforma needs a line.');
  const code = text(body.valuta) || 'EUR';
  // An unknown customer, currency or piece refuses the whole order. An exchange rate of zero or
  // none becomes 1, and a missing discount 0.
  return {
    customer: registerCustomerOf(shop, body.cliente_id) ?? refuse('No such customer.'),
    data_doc,
    note: text(body.note),
    sconto_perc: Number(body.sconto_perc) || 0,
    currency:
      REGISTER_CURRENCIES.find(({ codice }) => codice === code) ?? refuse('No such currency.'),
    cambio: Number(body.cambio) || 1,
    transport: 0,
    lines: (body.righe as Body[]).map(readLine),
  };
}

/** The outside register's proformas: preflight, saving or queueing, the list and the documents. */
export function registerProformas(shop: ShopState, app: FastifyInstance) {
  const staff = storefrontStaff(shop, app, 'counter', 'proforma');

  // Only the offline mode blocks reading. During the not-ready mode, lists and documents are still
  // served, and only a new proforma is refused.
  function reachRegister() {
    if (registerMode(shop) === 'offline') refuse(UNREACHABLE, 503);
  }
  function find(id: unknown) {
    reachRegister();
    return proformaOf(shop, id) ?? refuse('There is no such document.', 404);
  }

  staff.get('/hv/goldlab/preflight', () => {
    const mode = registerMode(shop);
    const problems = { ready: [], offline: [UNREACHABLE], 'not-ready': [NOT_READY] }[mode];
    return { ready: mode === 'ready', offline: mode === 'offline', problems };
  });

  // The not-ready mode is refused before the body is read, while an offline order is read first,
  // so mistakes in it are reported now and not when the register returns.
  staff.post('/hv/goldlab/proforma', ({ body }) => {
    if (registerMode(shop) === 'not-ready') refuse(NOT_READY, 503);
    const order = readOrder(shop, body);
    if (registerMode(shop) === 'offline') {
      const ref = `Q-${shop.newId()}`;
      // No id or number exists yet, so the caller gets the ref, and the same ref goes to
      // addProforma when the callback runs.
      whenReady(shop, () => addProforma(proformasOf(shop), order, ref));
      return { queued: true, ref };
    }
    const { id, numero } = addProforma(proformasOf(shop), order);
    return { id, numero };
  });

  staff.get('/hv/goldlab/proforma', ({ query }) => {
    reachRegister();
    // A firm without a register gets an empty list, not an error.
    const proformas = firmOf(query.ccode).register ? proformasOf(shop) : [];
    // The search sees the customer and the number written with its year, such as 2025/12. These
    // steps make a new array, so reversing it below leaves the stored order alone.
    const rows = proformas
      .map(proformaRow)
      .filter(({ cliente, anno, numero }) => holdsQuery([cliente, `${anno}/${numero}`], query.q));
    return registerPage(rows.reverse(), query);
  });

  staff.get('/hv/goldlab/proforma/:id', ({ params }) => proformaRow(find(params.id)));

  // The three paths lead to the same documents through the same handler.
  for (const source of ['goldlab/proforma', 'proforma', 'documenti']) {
    staff.get(`/hv/${source}/:id/invoice`, ({ params, query }) => {
      const proforma = find(params.id);
      const firm = firmOf(query.ccode);
      // Every request for an invoice also stores its PDF. printUrl is declared further down, which
      // works because this handler runs only after the setup is complete.
      return { ...invoiceOf(proforma, firm), print_url: printUrl(proforma, firm) };
    });
  }

  // The link opens in a browser, which has no token; so it leads to a stored file.
  const printUrl = (...document: Parameters<typeof invoicePdf>) =>
    shop.storeFile(invoicePdf(...document), 'application/pdf');

  staff.get('/hv/products/:id', ({ params }) => ({
    data: registerPieceOf(params.id)?.record ?? refuse('There is no such piece.', 404),
  }));

  staff.post('/share-doc', ({ body }) => ({
    url: shop.storeFile(text(body.data_url) || refuse('There is no file.')),
  }));
}
