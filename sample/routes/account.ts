/*
 * Handles sign-in by password or by a code sent to a phone, registration, password resets, and
 * changes to the user's own account. The ways of signing in end in `welcome`, which checks
 * approval, records the login and issues the token. Codes are requested in one call and used up in
 * a second, and both must name the recipient in the same form. Accounts and logins are changed
 * directly in the shop's shared lists. Routes under `open` work without a session; the others get
 * their `user` from the token.
 */
import type { FastifyInstance } from 'fastify';

import { earlierLogins } from '../account/logins';
import { digits, profileOf, samePhone, type Customer } from '../data/people';
import { refuse, storefront, text, type Body } from '../router';
import type { ShopState } from '../state';

const WAITING = 'Your account is waiting for admin approval.';
/**
 * A rough check: something before an @, and a dot with text on both sides after it, without
 * spaces.
 */
const isAddress = (email: string) => /^\S+@\S+\.\S+$/.test(email);

/** Signing in, signing up and the user's own account. */
export function account(shop: ShopState, app: FastifyInstance) {
  const { open, ...own } = storefront(shop, app);

  const byEmail = (email: unknown) => shop.customerWith(text(email));
  const byPhone = (phone: unknown) =>
    shop.customers.find((one) => samePhone(one.phone, text(phone)));
  // Approval is checked first, so a refused sign-in leaves no login record and no token. New
  // records go to the front, which keeps the newest login first.
  const welcome = (customer: Customer, request: Body, method: string) => {
    if (!customer.approved) refuse(WAITING, 403);
    shop.logins.unshift({
      id: shop.newId(),
      customer: customer.id,
      created_at: new Date(shop.now()).toISOString(),
      method,
      device: text(request.device) || 'Browser',
      accuracy: text(request.accuracy),
      latitude: text(request.latitude),
      longitude: text(request.longitude),
    });
    return { token: shop.signIn(customer), customer: profileOf(customer) };
  };

  open.post('/auth/login', ({ body }) => {
    // The sign-in form's one field can hold an email or a phone number; the number is tried only
    // if no email matches.
    const customer = byEmail(body.email) ?? byPhone(body.email);
    // The same response with and without an account, so that it doesn't reveal who has one.
    if (!customer?.password || customer.password !== body.password) {
      refuse('Incorrect email or password.', 401);
    }
    // Reached only with the right password, so the message about pending approval is not shown to
    // someone who guessed wrong.
    return welcome(customer, body, 'password');
  });

  open.post('/auth/register', ({ body }) => {
    const [name, email, phone] = [
      text(body.name),
      text(body.email).toLowerCase(),
      text(body.phone),
    ];
    const password = typeof body.password === 'string' ? body.password : '';
    if (!name) refuse('Please tell us your name.');
    if (!isAddress(email)) refuse('This is not a valid email address.');
    if (password.length < 6) refuse('Password must be at least 6 characters.');
    if (byEmail(email)) refuse('An account with this email already exists.', 409);
    if (byPhone(phone)) {
      refuse('An account with this mobile number already exists.', 409);
    }
    const [firstname = '', ...rest] = name.split(/\s+/);
    const lastname = rest.join(' ');
    const id = shop.newId();
    // No token is returned here: until the account is approved, `welcome` turns it away with a
    // 403.
    shop.customers.push({ id, firstname, lastname, email, phone, password, approved: false });
    return { message: 'Your account is waiting for admin approval.' };
  });

  open.post('/auth/forgot', ({ body }) => {
    const email = text(body.email).toLowerCase();
    if (!isAddress(email)) refuse('This is not a valid email address.');
    // A code goes out only if the account exists, but the answer below is the same either way.
    if (byEmail(email)) shop.sendCode(email, 'set a new password');
    return { message: 'A reset code has been sent to your email.' };
  });

  open.post('/auth/reset', ({ body }) => {
    const customer = byEmail(body.email);
    const password = typeof body.password === 'string' ? body.password : '';
    // Comes before the code is tried, so a password that is too short doesn't cost the user the
    // code.
    if (password.length < 6) refuse('Password must be at least 6 characters.');
    // Without an account the code isn't tried at all, and both failures give the same message.
    if (!customer || !shop.useCode(customer.email, text(body.otp))) {
      refuse('The code is wrong or has expired.');
    }
    customer.password = password;
    // Must come before `welcome`, which opens a new session that this call would otherwise end
    // too.
    shop.signOutEverywhere(customer.id);
    return welcome(customer, body, 'reset');
  });

  open.post('/auth/phone-send', ({ body }) => {
    // Reduced to digits here and in the verifying route, so a number typed with spaces the second
    // time still matches its code.
    const phone = digits(text(body.phone));
    if (phone.length < 7) refuse('Please enter a valid mobile number.');
    shop.sendCode(phone, 'sign in');
    return { message: 'A code is on its way.' };
  });

  open.post('/auth/phone-verify', ({ body }) => {
    const phone = digits(text(body.phone));
    if (!shop.useCode(phone, text(body.otp))) refuse('Invalid or expired code.', 401);
    // A number already on an account signs in to that account, and if it still awaits approval,
    // `welcome` refuses it. Only an account created here starts out approved.
    let customer = byPhone(phone);
    if (!customer) {
      // The code has verified the phone number, so no approval is needed.
      customer = {
        id: shop.newId(),
        firstname: '',
        lastname: '',
        email: '',
        phone,
        password: '',
        approved: true,
      };
      // The new account has an empty password, which the password route refuses, so it can't be
      // used there until one is set.
      shop.customers.push(customer);
    }
    return welcome(customer, body, 'otp');
  });

  open.post('/auth/firebase-phone', () => refuse('Phone sign-in by this service is off.', 501));

  own.get('/auth/me', ({ user }) => ({ customer: profileOf(user) }));
  // Open, so that logging out also succeeds once the session has expired. `void` drops the result,
  // and the answer is a bare success.
  open.post('/auth/logout', ({ token }) => void shop.signOut(token));

  own.get('/auth/login-history', ({ user }) => ({
    rows: [
      ...shop.logins.filter(({ customer }) => customer === user.id),
      ...earlierLogins(shop, user),
    ],
  }));
  // The body is spread first, so the id, customer and time set here win over fields of the same
  // name in the request.
  own.post('/auth/record-login', ({ user, body }) => {
    shop.logins.unshift({
      ...body,
      id: shop.newId(),
      customer: user.id,
      created_at: new Date(shop.now()).toISOString(),
    });
  });

  own.post('/auth/change-password', ({ user, body, token }) => {
    // An account created by phone has '' as its password, so the request must send '' and not omit
    // the field.
    if (body.current_password !== user.password) refuse('Your current password is not correct.');
    if (typeof body.new_password !== 'string' || body.new_password.length < 6) {
      refuse('Password must be at least 6 characters.');
    }
    user.password = body.new_password;
    shop.signOutEverywhere(user.id, token);
    return { message: 'Your password has been changed.' };
  });

  own.post('/auth/profile', ({ user, body }) => {
    const email = text(body.email).toLowerCase();
    // An empty or unchanged email skips the checks and keeps the current one.
    if (email && email !== user.email) {
      if (!isAddress(email)) refuse('This is not a valid email address.');
      if (byEmail(email)) refuse('An account with this email already exists.', 409);
      user.email = email;
    }
    if (text(body.phone)) user.phone = text(body.phone);
    // These fields are left out of the edits without an error. The rest is merged over earlier
    // edits, so a request with one field keeps the others.
    const fixed = ['id', 'customer_id', 'role', 'is_admin', 'reward_points', 'ledger', 'password'];
    const edits = Object.entries(body).filter(([field]) => !fixed.includes(field));
    user.edits = { ...user.edits, ...Object.fromEntries(edits) };
    return { customer: profileOf(user), message: 'Your profile has been saved.' };
  });

  own.post('/auth/delete-account', ({ user, body }) => {
    if (body.password !== user.password) refuse('Your password is not correct.');
    // Sessions end while the account is still in the list; then it is removed.
    shop.signOutEverywhere(user.id);
    shop.customers.splice(shop.customers.indexOf(user), 1);
    return { message: 'Your account has been deleted.' };
  });
}
