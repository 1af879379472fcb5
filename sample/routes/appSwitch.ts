/*
 * Lets someone signed in to one section enter another without a password. A session's token is
 * first turned into an email, the email is matched to an account in the target section, and a
 * random ticket is stored for it. The other app then redeems the ticket for a session of its own.
 * Email is the only link between customer and staff accounts, so it must be the same in both.
 */
import type { FastifyInstance } from 'fastify';
import { randomBytes } from 'node:crypto';

import { refuse, storefront, text } from '../router';
import { shopData, type ShopState } from '../state';

const TICKET_LIFE = 2 * 60_000;
const KINDS = ['erp', 'customer', 'hrm'] as const;
type Kind = (typeof KINDS)[number];

const ticketsOf = shopData(() => new Map<string, { email: string; to: Kind; until: number }>());

/** A ticket for signing in to another app or section. It can be used once, within two minutes. */
export function issueTicket(shop: ShopState, email: string, to: Kind) {
  // 24 random bytes give 32 characters of base64 without padding.
  const ticket = randomBytes(24).toString('base64');
  ticketsOf(shop).set(ticket, { email, to, until: shop.now() + TICKET_LIFE });
  return ticket;
}

/** Continues a session in the firm's other app, or in another section of this one. */
export function appSwitch(shop: ShopState, app: FastifyInstance) {
  const { open, ...own } = storefront(shop, app);

  const staffWith = (email: string) => shop.staff.find((one) => one.email === email);
  const accountOf = (email: string, kind: Kind) =>
    kind === 'customer' ? shop.customerWith(email) : staffWith(email);
  const isAdmin = (email: string) => staffWith(email)?.role === 'super_admin';

  const kindOf = (value: unknown) =>
    KINDS.find((kind) => kind === value) ?? refuse('There is no such section.');
  // A token is looked up among the sessions of the kind named, so one from another section counts
  // as expired.
  const emailOf = (token: string, kind: Kind) =>
    (kind === 'customer' ? shop.customerOf(token) : shop.staffOf(token, kind))?.email ??
    refuse('Your session has expired.', 401);

  // Refuses before a ticket exists if the email has no account in the target section.
  function ticketFor(email: string, to: Kind) {
    if (!accountOf(email, to)) refuse('You have no account in that app.', 403);
    return { ticket: issueTicket(shop, email, to) };
  }

  own.get('/appswitch/eligible', ({ user }) => ({ erp: !!staffWith(user.email) }));
  own.post('/appswitch/to-erp', ({ user }) => ticketFor(user.email, 'erp'));
  // Under `open` because the token is an ERP one, which the storefront's own check would reject;
  // `emailOf` checks it instead.
  open.post('/appswitch/to-customer', ({ token }) => ticketFor(emailOf(token, 'erp'), 'customer'));

  open.get('/appswitch/sections', ({ token, query }) => {
    const admin = isAdmin(emailOf(token, kindOf(query.kind)));
    return { admin, sections: admin ? KINDS : [] };
  });
  open.post('/appswitch/ticket', ({ token, body }) => {
    const email = emailOf(token, kindOf(body.kind));
    if (!isAdmin(email)) refuse('Only administrators can switch sections.', 403);
    return ticketFor(email, kindOf(body.to));
  });

  open.post('/appswitch/redeem', ({ body }) => {
    const ticket = ticketsOf(shop).get(text(body.ticket));
    // Deleted before it is checked, so a ticket is spent even if redeeming it fails.
    ticketsOf(shop).delete(text(body.ticket));
    // The account is looked up again, as it may have gone since the ticket was issued. At exactly
    // 120,000 ms the ticket has already expired.
    const account = ticket && ticket.until > shop.now() && accountOf(ticket.email, ticket.to);
    if (!account) refuse('This link has expired. Please switch again.', 401);
    const { to } = ticket;
    // Customer sessions are opened under the name 'storefront'; the other kinds keep their own
    // name.
    return { target: to, token: shop.signIn(account, to === 'customer' ? 'storefront' : to) };
  });
}
