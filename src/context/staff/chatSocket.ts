/** The team chat socket. It uses the current staff token and closes on sign-out. */
import { io, type Socket } from 'socket.io-client';

import { ERP_BASE } from '@/config';
import { getErpToken } from '@/net/erp/core';

import { onSession } from '../session/events';

const POLL_INTERVAL_MS = 3000;

let socket: Socket | null = null;
/**
 * The token that `socket` last connected with. Comparing it with the current one tells a change of
 * user from a mere dropped connection.
 */
let socketToken: string | null = null;
let pollTimer: ReturnType<typeof setInterval> | undefined;

/** Reconnects when the token has changed or the connection has dropped. */
function syncConnection() {
  const token = getErpToken();
  if (!socket || !token) return;
  if (token !== socketToken) {
    socketToken = token;
    // Must be set before reconnecting: the auth is sent only in the handshake, so an open
    // connection would keep the old token.
    socket.auth = { token };
    socket.disconnect().connect();
  } else if (!socket.connected) {
    // Socket.IO doesn't reconnect by itself after the server has closed the connection.
    socket.connect();
  }
}

export function getChatSocket(): Socket {
  if (socket) {
    syncConnection();
  } else {
    socketToken = getErpToken();
    // Without a token the socket is created idle, and the poll connects it once a token appears.
    socket = io(ERP_BASE, {
      path: '/socket.io',
      transports: ['websocket', 'polling'],
      auth: { token: socketToken ?? '' },
      autoConnect: Boolean(socketToken),
      reconnectionDelay: 1500,
      reconnectionDelayMax: 8000,
      timeout: 12_000,
    });
  }
  pollTimer ??= setInterval(syncConnection, POLL_INTERVAL_MS);
  return socket;
}

export function closeChatSocket(): void {
  clearInterval(pollTimer);
  pollTimer = undefined;
  socket?.disconnect();
  socket = null;
  socketToken = null;
}

onSession('staffEnd', closeChatSocket);
