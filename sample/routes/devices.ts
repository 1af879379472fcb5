/*
 * Keeps the push tokens of devices and gathers the error reports and usage events that apps send
 * in batches. All of it goes into collections on the shop object.
 */
import type { FastifyInstance } from 'fastify';

import { refuse, storefront, text, type Body } from '../router';
import type { ShopState } from '../state';

/** What apps send about themselves: push tokens, error reports, usage events. */
export function devices(shop: ShopState, app: FastifyInstance) {
  const { open } = storefront(shop, app);

  open.post('/push/register', ({ user, body }) => {
    const token = text(body.token);
    if (!token) refuse('No device token.');
    // Keyed by token, so registering again replaces the entry instead of adding one. The customer
    // comes after the spread, so a customer field in the body cannot override the signed-in one.
    shop.devices.set(token, { ...body, customer: user?.id ?? null });
  });
  // Sent after the sign-out, so without a token.
  open.post('/push/unregister', ({ body }) => void shop.devices.delete(text(body.token)));

  // Both addresses take a body with an events array and differ in status code and target list. A
  // body without such an array is refused before anything is added.
  const collect = (address: string, status: number, into: Body[]) =>
    app.post(address, (request, reply) => {
      const events = (request.body as Body | null)?.events;
      if (!Array.isArray(events)) refuse('There are no events.');
      into.push(...events);
      return reply.code(status).send({ success: true, accepted: events.length });
    });
  collect('/api/client-errors', 200, shop.errorReports);
  collect('/api/activity/collect', 202, shop.usageEvents);
}
