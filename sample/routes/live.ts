/*
 * Attaches a Socket.IO server to the app's HTTP server and keeps it in `shop.live`. A connection
 * attempt is recorded and can be refused before the handshake. Its token must then lead to a
 * customer, whose room the socket joins before it is told `live:ready`.
 */
import type { FastifyInstance } from 'fastify';
import { Server } from 'socket.io';

import type { Interceptor } from '../interceptor';
import type { ShopState } from '../state';

/** The socket that notifies a customer's open apps of changes. */
export function live(shop: ShopState, app: FastifyInstance, interceptor: Interceptor) {
  const server = new Server(app.server, {
    cors: { origin: '*' },
    serveClient: false,
    // Sockets bypass the HTTP hooks, so they are intercepted here.
    allowRequest: (request, answer) => {
      const [method, url] = [request.method ?? 'GET', request.url ?? '/'];
      const recorded = interceptor.record(method, url, request.headers);
      const refused = interceptor.take(method, url);
      // A refusal without a status of its own is recorded as 503, and an accepted request as 101,
      // the status of a protocol switch.
      recorded.status = refused ? (refused.status ?? 503) : 101;
      answer(refused ? 'The shop refuses this connection.' : null, !refused);
    },
  });
  shop.live = server;

  server.use((socket, next) => {
    const token: unknown = socket.handshake.auth.token;
    const customer = typeof token === 'string' && shop.customerOf(token);
    if (!customer) return next(new Error('Your session has expired.'));
    void socket.join(`customer:${customer.id}`);
    next();
  });
  server.on('connection', (socket) => void socket.emit('live:ready', { at: shop.now() }));
  // Open sockets would otherwise keep the HTTP server from finishing its own close.
  app.addHook('preClose', () => void server.close());
}
