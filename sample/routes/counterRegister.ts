/*
 * Gives counter staff the outside register's price formulas, currencies and customers, and lets
 * them add a customer. Names are compared without blanks and letter case, both when searching and
 * when checking for a duplicate. The same comparison is exported for the storefront's own customer
 * search.
 */
import type { FastifyInstance } from 'fastify';

import { addRegisterCustomer, registerCustomerOf, registerCustomers } from '../register/customers';
import { registerPieceOf } from '../register/pieces';
import { formulaOf, formulaPrice, FORMULAS, REGISTER_CURRENCIES } from '../register/pricing';
import { refuse, storefront, storefrontStaff, text } from '../router';
import type { ShopState } from '../state';

/**
 * Drops spaces only, so 98200 55017 is found by 9820055017, but a hyphen still counts. An empty
 * query is contained in any text and therefore lists everyone.
 */
const plain = (value: string) => value.toLowerCase().replaceAll(' ', '');

/** Whether one of the fields holds the query, whatever its blanks and letter case. */
export const holdsQuery = (fields: string[], query: unknown) =>
  fields.some((field) => plain(field).includes(plain(text(query))));

/** The outside register's formulas, currencies and customers. */
export function counterRegister(shop: ShopState, app: FastifyInstance) {
  const staff = storefrontStaff(shop, app, 'counter', 'catalogue', 'proforma');

  storefront(shop, app).open.get('/hv/formule', () => ({ data: FORMULAS }));
  staff.get('/hv/valute', () => ({ data: REGISTER_CURRENCIES, default: REGISTER_CURRENCIES[0] }));

  staff.get('/hv/oggetti/:id/prezzo', ({ params, query }) => {
    const entry = registerPieceOf(params.id) ?? refuse('There is no such piece.', 404);
    // Without a formula the answer holds just the register's own price. An unknown formula is
    // refused here, while the register search carries on with the unchanged price.
    if (!query.formula_id) return { prezzo: entry.record.prezzo_vendita };
    const formula = formulaOf(query.formula_id) ?? refuse('There is no such formula.', 404);
    return formulaPrice(entry, formula);
  });

  // A limit that is missing, unreadable or 0 becomes 20.
  staff.get('/hv/clienti', ({ query }) => ({
    data: registerCustomers(shop)
      .filter((one) =>
        holdsQuery([one.ragione_sociale, one.telefono, one.email, one.codice], query.q),
      )
      .slice(0, Number(query.limit) || 20),
  }));

  staff.get(
    '/hv/clienti/:id',
    ({ params }) => registerCustomerOf(shop, params.id) ?? refuse('No such customer.', 404),
  );

  staff.post('/hv/clienti', ({ body }) => {
    const ragione_sociale = text(body.ragione_sociale) || refuse('The customer needs a name.');
    // Adding a known name again is no error: Rossi Srl and ROSSI SRL count as the same customer,
    // and the caller gets the entry that exists.
    const existing = registerCustomers(shop).find(
      (one) => plain(one.ragione_sociale) === plain(ragione_sociale),
    );
    if (existing) return { existing: true, cliente: existing };
    const contact = { ragione_sociale, telefono: text(body.telefono), email: text(body.email) };
    return { created: true, cliente: addRegisterCustomer(shop, contact) };
  });
}
