/*
 * Shows the profile of a trade account and takes requests to change it. A profile is first filled
 * from the book's owner and then kept for that book, so reads and later changes work on one shared
 * object. A request only raises the pending count at once; its values are written when the delay
 * has passed, and the count falls again.
 */
import type { FastifyInstance } from 'fastify';

import { day, DAY, type Book } from '../book/book';
import { seesAccounts, withBook } from '../book/lookup';
import { currencyOf } from '../records';
import { portal, refuse, text } from '../router';
import { shopData, type ShopState } from '../state';

/**
 * These keys are also the only fields that a customer may ask to change.
 */
const LABELS = {
  contact_person: 'Contact person',
  phone: 'Phone',
  email: 'Email',
  address: 'Address',
  tax_no: 'Tax number',
  bank_name: 'Bank',
  bank_account: 'Account number',
  bank_address1: 'Bank address',
};

/** How long it takes until a change is approved, in ms. */
const REVIEWING = 120_000;

const profilesOf = shopData(
  () => new Map<Book, { fields: Record<string, string>; pending: number }>(),
);

/**
 * The first call builds the defaults and stores them. Later calls return the same object, so what
 * a caller changes in it stays.
 */
function profileOf(shop: ShopState, book: Book) {
  const { id, firstname, lastname, phone, email, address, city, country } = book.owner;
  const profile = profilesOf(shop).get(book) ?? {
    pending: 0,
    fields: {
      contact_person: `${firstname} ${lastname}`,
      phone,
      email,
      address: [address, city, country].filter(Boolean).join(', '),
      tax_no: `24AAKFM${id}7Q1ZP`,
      bank_name: 'Merchants Union Bank',
      bank_account: `5020 0${id} 7734`,
      bank_address1: `Main branch, ${city}`,
    },
  };
  profilesOf(shop).set(book, profile);
  return profile;
}

/** The trade account's profile. Customers request changes, which are approved later. */
export function businessProfile(shop: ShopState, app: FastifyInstance) {
  const own = portal(shop, app);

  own.get(
    '/business-profile',
    withBook(shop, (book, { user, query }) => {
      const { trade } = user;
      const { fields, pending } = profileOf(shop, book);
      // Invoices stand newest first, so the first invoice is the last entry of this list.
      const dates = book.invoices.map(({ at }) => day(at));
      // The account is dated 12 days before its oldest order, or 12 days before now if it has
      // none.
      const since = day((book.orders.at(-1)?.at ?? shop.now()) - 12 * DAY);
      return {
        role: trade?.role,
        has_ledger: true,
        pending_updates: pending,
        labels: LABELS,
        fields,
        ledger: { name: trade?.business, customer_code: trade?.ledger, since, kyc_verified: true },
        terms: {
          currency: currencyOf(user, query.ccode),
          payment_days: book.paymentDays,
          salesman: 'Ritu Kapoor',
          certificate_company: 'IGI',
        },
        activity: { invoices: dates.length, first_invoice: dates.at(-1), last_invoice: dates[0] },
      };
    }),
  );

  own.post(
    '/business-profile',
    withBook(shop, (book, { user, body }) => {
      if (!seesAccounts(user)) refuse('Only the owner or accounts can ask for changes.', 403);
      // Keys without a label are dropped silently. Own keys are tested, so an inherited name such
      // as "toString" does not count as a field.
      const changes = Object.entries(body.changes ?? {}).filter(([key]) =>
        Object.hasOwn(LABELS, key),
      );
      if (!changes.length) refuse('Nothing was changed.');
      const profile = profileOf(shop, book);
      // This counts requests, not fields: one request that changes three fields adds one.
      profile.pending++;
      shop.after(REVIEWING, () => {
        for (const [key, value] of changes) profile.fields[key] = text(value);
        profile.pending--;
      });
    }),
  );
}
