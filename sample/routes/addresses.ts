/*
 * Keeps each user's address book, starting from the address on the account. New and changed
 * addresses both go through `save`, which enforces the required fields and the single default per
 * type. The lists are changed in place, so `addressesOf` has to return the same array for the same
 * user on later calls.
 */
import type { FastifyInstance } from 'fastify';

import { userData } from '../account/perUser';
import type { Customer } from '../data/people';
import { refuse, storefront, text, type Body } from '../router';
import type { ShopState } from '../state';

const PINCODES: Record<string, string> = { Ahmedabad: '380001', Bergen: '5013' };

export const addressesOf = userData<Body[]>((shop, user) => {
  const { firstname, lastname, phone, address, city = '', state = '', country, trade } = user;
  // Without an address on the account the book starts empty.
  if (!address) return [];
  const home = {
    first_name: `${firstname} ${lastname}`,
    phone,
    address_line_1: address,
    address_line_2: '',
    city,
    state,
    pincode: PINCODES[city],
    country,
    address_type: 'shipping',
    is_default: 1,
  };
  // Takes phone, city, state and country from `home`. Both are defaults, which is allowed because
  // their types differ.
  const office = {
    ...home,
    first_name: trade?.business,
    address_type: 'billing',
    pincode: '380009',
    address_line_1: '302 Ratna Arcade',
    address_line_2: 'C. G. Road, Navrangpura',
  };
  // Ids are given last, so that the two entries, one copied from the other, don't share one.
  return (trade ? [home, office] : [home]).map((one) => ({ ...one, address_id: shop.newId() }));
});

/** The address book; each type of address has at most one default. */
export function addresses(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);
  const find = (user: Customer, id?: string) =>
    addressesOf(shop, user).find(({ address_id }) => text(address_id) === id) ??
    refuse('There is no such address.', 404);

  function save(user: Customer, address: Body, body: Body) {
    // `text` turns missing and blank values into '', which fails the check. An update must
    // therefore send these three fields again.
    if (![body.first_name, body.address_line_1, body.city].every(text))
      refuse('Name, address and city are required.');
    const all = addressesOf(shop, user);
    for (const other of all) {
      // Clears the other defaults of this type before the saved address takes its own `is_default`
      // from the body.
      if (Number(body.is_default) && other.address_type === body.address_type) other.is_default = 0;
    }
    // The id is put back last, so a request can't change it.
    Object.assign(address, body, { address_id: address.address_id });
    // A new address isn't in the list yet; one being updated already is.
    if (!all.includes(address)) all.push(address);
    return { address };
  }

  own.get('/addresses', ({ user }) => ({ addresses: addressesOf(shop, user) }));
  own.post('/addresses', ({ user, body }) => save(user, { address_id: shop.newId() }, body));
  own.put('/addresses/:id', ({ user, params, body }) => save(user, find(user, params.id), body));
  own.delete('/addresses/:id', ({ user, params }) => {
    const all = addressesOf(shop, user);
    // An unknown id throws in `find` before anything is removed.
    all.splice(all.indexOf(find(user, params.id)), 1);
  });
}
