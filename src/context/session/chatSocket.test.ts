/*
 * Runs the chat connection against a real Socket.IO server on this machine, and reads from the
 * server's side which credentials are connected. One test follows a single line through no
 * session, a sign-in, a change of user and a sign-out.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Server } from 'socket.io';
import { afterEach, expect, it, vi } from 'vitest';

const http = createServer();
const server = new Server(http);
afterEach(async () => {
  vi.useRealTimers();
  // Connections still open would keep the server from closing.
  http.closeAllConnections();
  await server.close();
});

it('the chat line follows the staff credential, and ends with a sign-out', async () => {
  await new Promise<void>((open) => http.listen(0, '127.0.0.1', open));
  vi.stubGlobal('location', { origin: `http://127.0.0.1:${(http.address() as AddressInfo).port}` });
  // Only intervals are faked: the test moves the poll itself, while the connection's timeouts run
  // in real time.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const { getChatSocket } = await import('./chatSocket');
  const { startSession, logout } = await import('./session');
  const here = async () => (await server.fetchSockets()).map(({ handshake }) => handshake.auth);

  const socket = getChatSocket();
  // Without a credential the socket exists but doesn't connect.
  expect([socket.active, await here()]).toEqual([false, []]);
  await startSession('staff', 'first', { id: 1 });
  expect(getChatSocket()).toBe(socket);
  await vi.waitFor(async () => expect(await here()).toEqual([{ token: 'first' }]));
  await startSession('staff', 'second', { id: 2 });
  // Without being asked: it looks every three seconds.
  vi.advanceTimersByTime(3000);
  await vi.waitFor(async () => expect(await here()).toEqual([{ token: 'second' }]));
  await logout();
  await vi.waitFor(async () => expect(await here()).toEqual([]));
  expect(getChatSocket()).not.toBe(socket);
});
