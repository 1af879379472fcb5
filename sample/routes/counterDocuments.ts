/*
 * Turns a list of pieces and a customer into a quotation, proforma or purchase order, and serves
 * these documents to staff and to the customer they were raised for. The sample documents and the
 * posted ones both pass through documentOf, which does the arithmetic, so their totals follow the
 * same rules. Finished documents go to the end of one list per shop, and the length of that list
 * gives the next serial. Staff routes look up and add customers, raise documents and change their
 * status, while customer routes read through the same visibility filter.
 */
import type { FastifyInstance } from 'fastify';

import { holdsQuery } from './counterRegister';
import { isStaff } from '../account/rights';
import { cents } from '../book/entries';
import { firmOf } from '../data/config';
import type { Customer } from '../data/people';
import { allPieces } from '../data/pieces';
import { refuse, storefront, storefrontStaff, text, type Body } from '../router';
import { shopData, type ShopState } from '../state';

const DAY = 86_400_000;
const TYPES = {
  quotation: { label: 'Quotation', prefix: 'QT' },
  proforma: { label: 'Proforma Invoice', prefix: 'PI' },
  po: { label: 'Purchase Order', prefix: 'PO' },
};

/**
 * A missing status is refused like an unknown one, since there is no default. Nothing is stored by
 * then, because callers run this before they push or assign.
 */
const statusOf = (value: unknown): string =>
  value === 'draft' || value === 'sent' ? value : refuse('The status must be draft or sent.');

/** Visitors whom staff entered at the counter; they have no sign-in. */
const visitors = shopData(() => [
  { id: 801, name: 'Farah Contractor', phone: '+91 98200 55017', email: 'farah@mail.example' },
  { id: 802, name: 'Devika Rao', phone: '+91 98450 55082', email: '' },
]);

/**
 * Puts people who can sign in and counter visitors into one shape, so that searches, the duplicate
 * check and documentOf treat them alike. The list is built anew on each call, so a visitor added a
 * moment ago is already in it.
 */
const customersOf = (shop: ShopState) => [
  ...shop.customers
    .filter(({ admin, approved }) => approved && !admin)
    .map(({ id, firstname, lastname, phone, email }) => ({
      id,
      phone,
      email,
      name: `${firstname} ${lastname}`,
    })),
  ...visitors(shop),
];

/**
 * Computes the amounts from price, quantity and discount, and reads no totals from the request.
 * One line of 2 pieces at 1000 with 10 percent off gives a line_total of 1800, a subtotal of 2000
 * and a discount_amount of 200. With 3 percent tax the tax_amount is 54 and the grand_total 1854.
 * A type other than po or proforma becomes a quotation.
 */
function documentOf(shop: ShopState, request: Body, serial: number, at: number) {
  const type = request.type === 'po' || request.type === 'proforma' ? request.type : 'quotation';
  // Items that are no array count as an empty list, which is refused below. An unreadable price or
  // discount becomes 0, while a quantity that is missing, unreadable or 0 becomes 1.
  const items = (Array.isArray(request.items) ? (request.items as Body[]) : []).map((item) => {
    const price = Number(item.price) || 0;
    const qty = Number(item.qty) || 1;
    const discount_percent = Number(item.discount) || 0;
    return {
      name: text(item.name),
      sku: text(item.code),
      notes: text(item.remarks),
      qty,
      price,
      discount_percent,
      line_total: cents(price * qty * (1 - discount_percent / 100)),
    };
  });
  if (!items.length) refuse('A document needs at least one piece.');
  const subtotal = cents(items.reduce((sum, { price, qty }) => sum + price * qty, 0));
  // Adds up the line totals after each has gone through cents, so the net agrees with the lines on
  // the document. Tax is then taken from this net, after the discounts.
  const net = cents(items.reduce((sum, { line_total }) => sum + line_total, 0));
  const tax_percent = Number(request.tax_percent) || 0;
  const tax_amount = cents((net * tax_percent) / 100);
  const created_at = new Date(at).toISOString();
  // The serial feeds both the id and the number: serial 12 for a proforma created in 2025 gives id
  // 712 and PI-2025-0012. It counts across the three types, and the year is the UTC year. A
  // purchase order has no expiry, the others lapse 14 days after creation. An unknown customer id
  // is stored as 0, but the name is still required.
  return {
    id: 700 + serial,
    doc_type: type,
    doc_number: `${TYPES[type].prefix}-${created_at.slice(0, 4)}-${String(serial).padStart(4, '0')}`,
    type_label: TYPES[type].label,
    status: statusOf(request.status),
    created_at,
    valid_until: type === 'po' ? null : new Date(at + 14 * DAY).toISOString(),
    customer_id: customersOf(shop).find(({ id }) => id === Number(request.customer_id))?.id ?? 0,
    customer_name: text(request.customer_name) || refuse('A document needs a customer.'),
    customer_phone: text(request.customer_phone),
    customer_email: text(request.customer_email),
    items,
    subtotal,
    discount_amount: cents(subtotal - net),
    tax_percent,
    tax_amount,
    shipping_amount: 0,
    grand_total: cents(net + tax_amount),
    notes: text(request.notes),
  };
}

/**
 * Ordered from the oldest to the newest, because the position in this list becomes the serial. The
 * from value picks the pieces: 14 leaves 5 when divided by 9, so positions 14, 23, 32 and so on
 * qualify.
 */
const SEEDS = [
  { type: 'quotation', customer: 101, daysAgo: 9, from: 0, notes: 'Delivery before the season.' },
  { type: 'proforma', customer: 102, daysAgo: 8, from: 14, notes: '' },
  { type: 'po', customer: 101, daysAgo: 3, from: 31, notes: 'Hallmark each piece.' },
];

/** Oldest first; their ids run from 701. */
const exhibitionDocs = shopData((shop) =>
  SEEDS.map(({ customer: customer_id, daysAgo, from, ...request }, index) => {
    // Both customer ids must belong to approved customers, since the name found here is the one
    // documentOf demands.
    const customer = customersOf(shop).find(({ id }) => id === customer_id);
    // Positions count through the whole catalogue, before pieces without a price drop out. Prices
    // are rounded up to the next hundred, so 1234 becomes 1300.
    const items = allPieces()
      .filter(({ price }, position) => price && position % 9 === from % 9 && position >= from)
      .slice(0, 3)
      .map(({ design, price }) => ({
        name: design.title,
        code: design.code,
        price: Math.ceil(Number(price) / 100) * 100,
      }));
    const body = {
      ...request,
      items,
      customer_id,
      status: 'sent',
      tax_percent: 3,
      customer_name: customer?.name,
      customer_phone: customer?.phone,
      customer_email: customer?.email,
    };
    // Serials start at 1, so the three samples take 1 to 3 and the first posted document gets 4.
    return documentOf(shop, body, index + 1, shop.now() - daysAgo * DAY);
  }),
);

/** The storefront's side of the counter: its customers and the documents raised for them. */
export function counterDocuments(shop: ShopState, app: FastifyInstance) {
  const staff = storefrontStaff(shop, app, 'counter');
  const own = storefront(shop, app);
  // Gives a new array that holds the stored documents themselves. That is why the list route can
  // reverse its result without disturbing the stored order, while the status route changes the
  // real document.
  const visibleTo = (user: Customer) =>
    exhibitionDocs(shop).filter(
      ({ customer_id }) => customer_id === user.id || isStaff(shop, user, 'counter'),
    );
  // Someone else's document gets the same 404 as one that does not exist, so the answer does not
  // reveal which ids are taken.
  const find = (user: Customer, id: string | undefined) =>
    visibleTo(user).find((doc) => String(doc.id) === id) ?? refuse('Document not found.', 404);

  // The currency is added to a copy on the way out and never stored. It follows the ccode of each
  // request, and the amounts are not converted.
  const inCurrency = (doc: object, ccode?: string) => ({
    ...doc,
    currency: firmOf(ccode).currency,
  });

  staff.get('/exhibition/customers', ({ query }) => ({
    customers: customersOf(shop).filter(({ name, phone, email }) =>
      holdsQuery([name, phone, email], query.q),
    ),
  }));

  staff.post('/exhibition/customer', ({ body }) => {
    const name = text(body.name) || refuse('The customer needs a name.');
    const email = text(body.email).toLowerCase();
    // Visitors without an e-mail address skip this check, otherwise the second of them would clash
    // with the first.
    if (email && customersOf(shop).some((one) => one.email === email)) {
      refuse('A customer with this e-mail address already exists.', 409);
    }
    const customer = { id: shop.newId(), name, phone: text(body.phone), email };
    visitors(shop).push(customer);
    return { customer };
  });

  staff.post('/exhibition/generate', ({ body, query }) => {
    // The serial comes from the length of the list, which works as long as documents are never
    // removed. A removal would make the next id and number repeat an earlier one.
    const doc = documentOf(shop, body, exhibitionDocs(shop).length + 1, shop.now());
    exhibitionDocs(shop).push(doc);
    return { doc: inCurrency(doc, query.ccode) };
  });

  staff.post('/exhibition/doc/:id/status', ({ user, params, body }) => {
    const doc = find(user, params.id);
    doc.status = statusOf(body.status);
    return { status: doc.status };
  });

  // Customers see the documents that were raised for them.
  own.get('/exhibition/docs', ({ user, query }) => ({
    docs: visibleTo(user)
      .filter(({ doc_type }) => !query.type || doc_type === query.type)
      .map((doc) => inCurrency(doc, query.ccode))
      .reverse(),
  }));
  own.get('/exhibition/doc/:id', ({ user, params, query }) => ({
    doc: inCurrency(find(user, params.id), query.ccode),
  }));
}
