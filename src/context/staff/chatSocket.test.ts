/*
 * Runs the chat socket against a real Socket.IO server on a loopback port and follows it through
 * two staff sign-ins and a sign-out. After each step, the auth data in the handshakes of the
 * server's connected sockets shows which token the client presented.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Server } from 'socket.io';
import { afterEach, expect, it, vi } from 'vitest';

import { eventually } from '@test/eventually';

const http = createServer();
const server = new Server(http);
afterEach(async () => {
  vi.useRealTimers();
  http.closeAllConnections();
  await server.close();
});

it('the chat socket reconnects with a new staff token and closes on sign-out', async () => {
  await new Promise<void>((resolve) => http.listen(0, '127.0.0.1', resolve));
  vi.stubGlobal('location', { origin: `http://127.0.0.1:${(http.address() as AddressInfo).port}` });
  // Only the interval functions are faked, so the poll can be advanced by hand while the network
  // code keeps its real timeouts.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const { getChatSocket } = await import('./chatSocket');
  const { startSession, logout } = await import('../session/session');
  const connected = async () =>
    (await server.fetchSockets()).map(({ handshake }) => handshake.auth);

  const socket = getChatSocket();
  expect([socket.active, await connected()]).toEqual([false, []]);
  await startSession('staff', 'first', { id: 1 });
  expect(getChatSocket()).toBe(socket);
  await eventually(async () => expect(await connected()).toEqual([{ token: 'first' }]));
  await startSession('staff', 'second', { id: 2 });
  // The token is polled every three seconds.
  vi.advanceTimersByTime(3000);
  await eventually(async () => expect(await connected()).toEqual([{ token: 'second' }]));
  await logout();
  await eventually(async () => expect(await connected()).toEqual([]));
  // Closing drops the module's reference, so the next call has to create another socket.
  expect(getChatSocket()).not.toBe(socket);
});
