/** The line to the staff's team chat. It follows the staff credential, and ends with a sign-out. */
import { io, type Socket } from 'socket.io-client';

import { ERP_BASE } from '@/config';
import { getErpToken } from '@/net/erp';

import { atSignOut } from './session';

const LOOK_EVERY = 3000;

let socket: Socket | null = null;
let signedInWith: string | null = null;
let watch: ReturnType<typeof setInterval> | undefined;

/** Signs in again when the credential has changed, and reconnects when the line has dropped. */
function follow() {
  const token = getErpToken();
  if (!socket || !token) return;
  if (token !== signedInWith) {
    signedInWith = token;
    socket.auth = { token };
    socket.disconnect().connect();
  } else if (!socket.connected) {
    socket.connect();
  }
}

export function getChatSocket(): Socket {
  if (socket) {
    follow();
  } else {
    signedInWith = getErpToken();
    socket = io(ERP_BASE, {
      path: '/socket.io',
      transports: ['websocket', 'polling'],
      auth: { token: signedInWith ?? '' },
      autoConnect: Boolean(signedInWith),
      reconnectionDelay: 1500,
      reconnectionDelayMax: 8000,
      timeout: 12_000,
    });
  }
  watch ??= setInterval(follow, LOOK_EVERY);
  return socket;
}

export function closeChatSocket(): void {
  clearInterval(watch);
  watch = undefined;
  socket?.disconnect();
  socket = null;
  signedInWith = null;
}

atSignOut(closeChatSocket);
