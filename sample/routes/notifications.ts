/*
 * Keeps each customer's notifications and reminder settings, and serves both to the app. Lists
 * start out from the constants below and are then changed in place: `notify` adds to the front,
 * and the POST routes mark entries as read or replace the settings. Later requests see those
 * changes because `notificationsOf` and `remindersOf` hand out the stored arrays themselves.
 */
import type { FastifyInstance } from 'fastify';
import { readFile } from 'node:fs/promises';

import { hoursAgo, userData } from '../account/perUser';
import type { Customer } from '../data/people';
import { refuse, storefront, text, type Body } from '../router';
import type { ShopState } from '../state';

/**
 * Both the link in an announcement and the path of the route that answers it.
 */
const VOICE_URL = '/media/announcements/wedding-season.wav';

/**
 * Ages are in hours and rise down the table, which puts the newest first, as in the list the app
 * receives.
 */
const SEEDED = [
  [
    0.4,
    'order_status',
    'Your order is being polished',
    'The stones are set. Polishing and the final quality check come next.',
  ],
  [
    5,
    'announcement',
    'A word from the showroom',
    'The wedding collection can be seen by appointment from Monday.',
  ],
  [
    27,
    'shipping',
    'Your parcel is on its way',
    'It left our workshop insured and sealed, and needs a signature on delivery.',
  ],
  [
    98,
    'payment',
    'Payment received',
    'Thank you. Your bank transfer has been credited to your account.',
  ],
  [
    220,
    'promotion',
    'Making charges at half price',
    'On new sets and solitaires, until the end of the month.',
  ],
  [
    610,
    'system',
    'Welcome to the app',
    'Your prices, orders and documents are now always at hand.',
  ],
] satisfies [hours: number, type: string, title: string, message: string][];

/**
 * Entries older than 48 hours start as read, so a new list has three unread ones: those aged 0.4,
 * 5 and 27 hours.
 */
export const notificationsOf = userData((shop) =>
  SEEDED.map(([hours, notification_type, title, message]) => ({
    notification_id: shop.newId(),
    notification_type,
    title,
    message,
    created_at: hoursAgo(shop, hours),
    is_read: hours > 48 ? 1 : 0,
    voice_url: notification_type === 'announcement' ? VOICE_URL : null,
  })),
);

/**
 * Adds to the front to keep the list newest first. Other modules can call this to tell a customer
 * about a change.
 */
export function notify(shop: ShopState, user: Customer, title: string, message: string) {
  notificationsOf(shop, user).unshift({
    notification_id: shop.newId(),
    notification_type: 'system',
    title,
    message,
    created_at: hoursAgo(shop, 0),
    is_read: 0,
    voice_url: null,
  });
}

const remindersOf = userData<Body[]>(() => [
  { type: 'appointment', label: 'Showroom appointments', enabled: true, lead_minutes: 30 },
  { type: 'payment_due', label: 'Payments falling due', enabled: true, lead_minutes: 1440 },
  { type: 'hold_expiry', label: 'Holds about to expire', enabled: false, lead_minutes: 120 },
]);

/** The notifications list and the reminder settings. */
export function notifications(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);

  own.get('/notifications', ({ user }) => {
    const all = notificationsOf(shop, user);
    return { notifications: all, unread: all.filter(({ is_read }) => !is_read).length };
  });
  own.post('/notifications', ({ user, body }) => {
    // Takes either `all` or a single id, compared as text because a client may send a number or a
    // string. Entries already read still match, so marking one twice is no error.
    const marked = notificationsOf(shop, user).filter(
      ({ notification_id }) => body.all || String(notification_id) === text(body.id),
    );
    // An empty list is refused too, even when `all` was asked for.
    if (!marked.length) refuse('There is no such notification.', 404);
    for (const notification of marked) notification.is_read = 1;
  });
  // The shop has no recordings, so the announcement plays the app's chime.
  app.get(VOICE_URL, async (_, reply) =>
    reply.type('audio/wav').send(await readFile('assets/notification.wav')),
  );

  own.get('/notify-prefs', ({ user }) => ({ prefs: remindersOf(shop, user) }));
  own.post('/notify-prefs', ({ user, body }) => {
    if (!Array.isArray(body.prefs)) refuse('There are no settings to save.');
    const prefs = remindersOf(shop, user);
    // Replaces the contents of the stored array. Assigning a new array to `prefs` would change
    // only this local variable, and the next GET would return the old settings.
    prefs.splice(0, prefs.length, ...(body.prefs as Body[]));
    return { prefs };
  });
}
