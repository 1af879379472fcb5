import type { FastifyInstance } from 'fastify';
import { Server } from 'socket.io';

import type { Levers } from '../levers';
import type { ShopState } from '../state';

/** The channel over which a customer's open apps hear that something has changed. */
export function live(shop: ShopState, app: FastifyInstance, levers: Levers) {
  const server = new Server(app.server, {
    cors: { origin: '*' },
    serveClient: false,
    // Sockets pass the web server by, so the levers take hold of them here.
    allowRequest: (request, answer) => {
      const [method, url] = [request.method ?? 'GET', request.url ?? '/'];
      const recorded = levers.record(method, url, request.headers);
      const refused = levers.take(method, url);
      recorded.status = refused ? (refused.status ?? 503) : 101;
      answer(refused ? 'The shop refuses this connection.' : null, !refused);
    },
  });
  shop.live = server;

  server.use((socket, next) => {
    const customer = shop.customerOf(String(socket.handshake.auth.token ?? ''));
    if (!customer) return next(new Error('Your session has expired.'));
    void socket.join(`customer:${customer.id}`);
    next();
  });
  server.on('connection', (socket) => void socket.emit('live:ready', { at: shop.now() }));
  app.addHook('preClose', () => void server.close());
}
