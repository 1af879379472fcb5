/*
 * Lets the owner of a trade account list, add, change and remove the other logins of the same
 * business. Every path passes through `tradeOf`, directly or by way of `membersOf`, so a buyer or
 * an accounts login gets a 403. Members are ordinary entries in `shop.customers`, linked by an
 * equal `trade.business`, and the handlers change those objects in place.
 */
import type { FastifyInstance } from 'fastify';

import type { Customer, Trade } from '../data/people';
import { portal, refuse, text, type Body } from '../router';
import type { ShopState } from '../state';

const roleOf = (role: unknown): Trade['role'] =>
  role === 'buyer' || role === 'accounts' ? role : refuse('Choose buyer or accounts.');

const tradeOf = ({ trade }: Customer) =>
  trade?.role === 'owner'
    ? trade
    : refuse('Only the owner of the account manages its team.', 403, { disabled: true });

/** The other logins of a trade account. Each can really sign in until it is disabled. */
export function team(shop: ShopState, app: FastifyInstance) {
  const own = portal(shop, app);

  function membersOf(owner: Customer) {
    const { business } = tradeOf(owner);
    return shop.customers.filter((one) => one !== owner && one.trade?.business === business);
  }

  function add(owner: Customer, body: Body) {
    const trade = { ...tradeOf(owner), role: roleOf(body.role) };
    // The first word becomes the first name and the rest the last name. An empty name gives an
    // empty `firstname`, which is refused below.
    const [firstname = '', ...lastnames] = text(body.name).split(/\s+/);
    const email = text(body.email).toLowerCase();
    const password = String(body.password ?? '');
    if (!firstname || !email || !password) refuse('Name, email and password are required.');
    if (shop.customerWith(email)) refuse('This email already has a login.', 409);
    shop.customers.push({
      id: shop.newId(),
      firstname,
      lastname: lastnames.join(' '),
      email,
      phone: '',
      password,
      approved: true,
      prices: owner.prices,
      trade,
    });
  }

  own.get('/team', ({ user }) => ({
    members: membersOf(user).map(({ id, firstname, lastname, email, trade, approved }) => ({
      id,
      email,
      name: `${firstname} ${lastname}`.trim(),
      role: trade?.role,
      disabled: !approved,
      last_login: text(shop.logins.find(({ customer }) => customer === id)?.created_at).slice(
        0,
        10,
      ),
    })),
  }));

  own.post('/team', ({ user, body }) => {
    // Without an id the body describes a new login; with one it changes an existing member.
    if (body.id === undefined) return add(user, body);
    const member =
      membersOf(user).find(({ id }) => String(id) === text(body.id)) ??
      refuse('There is no such team member.', 404);
    if (body.role) member.trade = { ...tradeOf(user), role: roleOf(body.role) };
    if ('disabled' in body) member.approved = !body.disabled;
    if (body.remove) shop.customers.splice(shop.customers.indexOf(member), 1);
    // The id still serves after the removal above, so removed and disabled members are signed out
    // alike.
    if (body.remove || body.disabled) shop.signOutEverywhere(member.id);
  });
}
