/*
 * Signs people in to two servers, the ERP and the HRM, and tells them who they are. Both find
 * staff by e-mail and password in the same list, but each token is issued for one of the servers.
 * The ERP sign-in also accepts customers, and the HRM one can start from a customer's token.
 */
import type { FastifyInstance } from 'fastify';

import { profileOf, type Staff } from '../data/people';
import { erp, hrm, refuse, text } from '../router';
import type { ShopState } from '../state';

/**
 * Picks the fields to send one by one, so the password in the staff record stays out of every
 * answer.
 */
const userOf = ({ id, name, email, role, twofa }: Staff) => ({
  id,
  name,
  email,
  role,
  twofa_enabled: !!twofa,
  is_admin: role === 'super_admin' ? 1 : 0,
});

/** Staff sign-in to the ERP and the HRM server. */
export function staff(shop: ShopState, app: FastifyInstance) {
  const office = erp(shop, app);
  const workplace = hrm(shop, app);
  // The typed e-mail is put in lower case, so the stored one must be in lower case to match. The
  // password is compared exactly.
  const personOf = (body: { email?: unknown; password?: unknown }) =>
    shop.staff.find(
      (one) => one.email === text(body.email).toLowerCase() && one.password === body.password,
    );

  office.open.post('/auth/login', ({ body }) => {
    const person = personOf(body);
    // With a second factor the answer has no token, so the password alone doesn't sign this person
    // in.
    if (person?.twofa) return { user: userOf(person) };
    if (person) return { token: shop.signIn(person, 'erp'), user: userOf(person) };
    const customer = shop.customerWith(text(body.email));
    // An unknown e-mail, an account not yet approved and a wrong password all get the same answer.
    if (!customer?.approved || customer.password !== body.password) {
      refuse('Incorrect email or password.', 401);
    }
    return {
      mode: 'customer',
      customer_token: shop.signIn(customer),
      customer: profileOf(customer),
    };
  });
  office.get('/auth/me', ({ user }) => ({ user: userOf(user) }));
  office.get('/api/erpapp/my-access', ({ user }) => ({
    access: user.role === 'sales' ? { cost_show: false } : {},
    type: user.role,
    is_primary_admin: user.role === 'super_admin',
    discount_pct: user.role === 'sales' ? 10 : 0,
    gp_multiplier: 1,
  }));

  workplace.open.post('/login', ({ body }) => {
    const person = personOf(body);
    if (!person) refuse('Incorrect email or password.', 401);
    return { token: shop.signIn(person, 'hrm'), user: userOf(person) };
  });
  workplace.open.post('/sso-login', ({ body }) => {
    const customer = shop.customerOf(text(body.cust_token));
    // The e-mail is the only link between the two accounts. A token without a customer gives
    // undefined here, which matches no staff e-mail.
    const person = shop.staff.find(({ email }) => email === customer?.email);
    if (!person) refuse('No Workplace account is linked to this email.', 403);
    return { token: shop.signIn(person, 'hrm'), user: userOf(person) };
  });
  workplace.get('/dashboard', ({ user }) => ({ user: userOf(user), data: {} }));
  // The void makes the handler return nothing, whatever signOut gives back.
  workplace.post('/logout', ({ token }) => void shop.signOut(token));
}
