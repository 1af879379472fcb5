/*
 * Tells signed-in users which screens and features are closed to them, and lets staff manage
 * users, groups and per-user exceptions. Accounts are kept in `shop.customers`, while groups,
 * memberships and overrides are kept in what `rightsOf` returns, tied to an account by its id.
 * Requests that change something look up their target first, which ends them with a 404 if it is
 * missing, then change the shared data in place. They answer with the fresh list or screens
 * record, so the client needs no second request.
 */
import type { FastifyInstance } from 'fastify';

import { closedScreens, groupOf, rightsOf, SCREEN_KEYS, screensRecord } from '../account/rights';
import { profileOf, type Customer } from '../data/people';
import { refuse, storefront, storefrontStaff, text, type Body } from '../router';
import type { ShopState } from '../state';

/** What each user may open, and its administration. */
export function access(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);
  const admin = storefrontStaff(shop, app);

  own.get('/my-access', ({ user }) => {
    const disabled = closedScreens(shop, user).map(({ key }) => key);
    // Prices are hidden only if `prices` is exactly false and the user is no admin; an unset value
    // shows them.
    return {
      access: { gp_show: user.prices === false && !user.admin ? 0 : 1 },
      allowed: SCREEN_KEYS.filter((key) => !disabled.includes(key)),
      disabled,
      is_admin: user.admin ? 1 : 0,
    };
  });

  own.get('/my-app-access', ({ user }) => {
    const closed = closedScreens(shop, user);
    // `flatMap` builds a new array, so the push below leaves the screens' own flags untouched.
    const flags = closed.flatMap((screen) => screen.flags);
    // Those who buy for themselves see the shop, not the portal.
    if (!user.trade) flags.push('account.business_portal');
    const features: Record<string, Body> = {};
    // Groups the flags by module: 'account.business_portal' becomes
    // `features.account.business_portal = false`. Spreading the module's earlier entries keeps its
    // other flags.
    for (const [module = '', key = ''] of flags.map((flag) => flag.split('.'))) {
      features[module] = { ...features[module], [key]: false };
    }
    // Lists closed screens only, as false; a key that is absent is open.
    return { screens: Object.fromEntries(closed.map(({ key }) => [key, false])), features };
  });

  const userWith = (id: unknown) =>
    shop.customers.find((one) => String(one.id) === text(id)) ??
    refuse('There is no such user.', 404);

  const userList = () => ({
    users: shop.customers.map((user) => {
      const { id, name, email, phone, is_admin } = profileOf(user);
      const group = groupOf(shop, user);
      const overrides = Object.keys(rightsOf(shop).overrides.get(user.id) ?? {}).length;
      return {
        id,
        name,
        email,
        phone,
        is_admin,
        overrides,
        group_id: group?.id ?? 0,
        group_name: group?.name ?? '',
      };
    }),
  });

  // Creates a user, or updates the one with `body.id`. The checks come before the first change, so
  // a refused request leaves the account as it was.
  function saveUser(editor: Customer, body: Body) {
    const known = body.id ? userWith(body.id) : undefined;
    // The first word is the first name and the rest the last name: 'Anna Maria Rossi' gives 'Anna'
    // and 'Maria Rossi'. A blank name leaves `firstname` empty and is refused below.
    const [firstname = '', ...lastnames] = text(body.name).split(/\s+/);
    const email = text(body.email).toLowerCase();
    const password = typeof body.password === 'string' ? body.password : '';
    if (!firstname) refuse('Name is required.');
    // Passes if nobody has the email or if its holder is the user being edited. For a new user
    // `known` is undefined, so any holder is a conflict.
    if ((shop.customerWith(email) ?? known) !== known)
      refuse('An account with this email already exists.', 409);
    if (password && password.length < 6) refuse('Password must be at least 6 characters.');
    if (known === editor && !body.is_admin) refuse("You can't take away your own Admin rights.");

    const details = {
      firstname,
      lastname: lastnames.join(' '),
      email,
      phone: text(body.phone),
      admin: body.is_admin === true,
    };
    // Users created here are approved at once, unlike those who register themselves.
    const user: Customer = known ?? { id: shop.newId(), ...details, password, approved: true };
    // An empty password adds no field, so an existing user keeps the current one.
    Object.assign(user, details, password && { password });
    // Users' own profile changes are kept apart in `edits`; older values for these fields would
    // otherwise remain there beside the new details.
    for (const field of ['name', 'email', 'phone']) delete user.edits?.[field];
    if (!known) shop.customers.push(user);
    rightsOf(shop).members.set(user.id, Number(body.group_id));
  }

  admin.get('/app-users', userList);
  admin.post('/app-users', ({ user, body }) => {
    saveUser(user, body);
    return userList();
  });
  admin.delete('/app-users/:id', ({ user, params }) => {
    const removed = userWith(params.id);
    // Compares the objects themselves, which works because both come from `shop.customers`.
    if (removed === user) refuse("You can't remove yourself.");
    shop.signOutEverywhere(removed.id);
    shop.customers.splice(shop.customers.indexOf(removed), 1);
    return userList();
  });

  admin.get('/app-users/:id/screens', ({ params }) => screensRecord(shop, userWith(params.id)));
  admin.post('/app-users/:id/screens', ({ params, body }) => {
    const user = userWith(params.id);
    // Unknown keys and values that aren't booleans are dropped without an error.
    const forced = Object.entries(body.screens ?? {}).filter(
      ([key, value]) => SCREEN_KEYS.includes(key) && typeof value === 'boolean',
    );
    // Replaces the whole set of overrides, so a screen missing from the request loses its
    // override.
    rightsOf(shop).overrides.set(user.id, Object.fromEntries(forced) as Record<string, boolean>);
    rightsOf(shop).members.set(user.id, Number(body.group_id));
    return screensRecord(shop, user);
  });
  admin.post('/app-users/:id/screens/reset', ({ params }) => {
    const user = userWith(params.id);
    // Removes the overrides but leaves the user's group as it is.
    rightsOf(shop).overrides.delete(user.id);
    return screensRecord(shop, user);
  });

  const groupList = () => ({ groups: rightsOf(shop).groups });
  const groupWith = (id: unknown) =>
    rightsOf(shop).groups.find((group) => String(group.id) === text(id)) ??
    refuse('There is no such group.', 404);

  admin.get('/app-user-groups', groupList);
  admin.post('/app-user-groups', ({ body }) => {
    const name = text(body.name) || refuse('Name is required.');
    // Filtering the known keys, not the sent ones, drops unknown and duplicate keys and keeps a
    // fixed order. Without an array the group gets no screens.
    const screens = SCREEN_KEYS.filter(
      (key) => Array.isArray(body.screens) && body.screens.includes(key),
    );
    if (body.id) Object.assign(groupWith(body.id), { name, screens });
    else rightsOf(shop).groups.push({ id: shop.newId(), name, screens });
    return groupList();
  });
  admin.delete('/app-user-groups/:id', ({ params }) => {
    const { groups } = rightsOf(shop);
    // `groupWith` throws for an unknown id before `splice` runs; an index of -1 would remove the
    // last group.
    groups.splice(groups.indexOf(groupWith(params.id)), 1);
    return groupList();
  });
}
