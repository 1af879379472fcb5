/**
 * Live events for the signed-in customer: one socket for the whole app, opened for the first
 * subscriber. While it is down, subscribers get a periodic 'poll' event instead.
 */
import type { Socket } from 'socket.io-client';

import { API_ORIGIN, COMPANY_CODE } from '@/config';

import { getToken, onTokenChange } from './storefront/core';

const SOCKET_EVENTS = ['live:ready', 'customer:status'] as const;
export type CustomerLiveEvent = (typeof SOCKET_EVENTS)[number] | 'poll';
type Listener = (event: CustomerLiveEvent, payload?: unknown) => void;

const CONNECT_GRACE_MS = 8000;

interface Subscription {
  emit: Listener;
  startPolling(): void;
  /** Stops polling with one last poll, to catch up on events missed while disconnected. */
  onConnect(): void;
  stopPolling(): void;
}
const subscriptions = new Set<Subscription>();

let socket: Socket | null = null;
/** The token that the socket is open, or opening, for. */
let socketToken: string | null = null;

export const customerSocket = (): Socket | null => socket;

export async function connectCustomerLive(
  callback: Listener,
  { pollMs = 25_000 } = {},
): Promise<() => void> {
  const subscription = createSubscription(callback, pollMs);
  subscriptions.add(subscription);
  void syncSocket();
  if (!socketToken) subscription.startPolling();
  const graceTimer = setTimeout(() => {
    if (!socket?.connected) subscription.startPolling();
  }, CONNECT_GRACE_MS);
  return () => {
    clearTimeout(graceTimer);
    subscriptions.delete(subscription);
    subscription.stopPolling();
  };
}

function createSubscription(callback: Listener, pollMs: number): Subscription {
  let timer: ReturnType<typeof setInterval> | undefined;
  const emit: Listener = (event, payload) => {
    try {
      callback(event, payload);
    } catch {
      // A failing subscriber must not affect the others.
    }
  };
  function stopPolling() {
    clearInterval(timer);
    timer = undefined;
  }
  return {
    emit,
    stopPolling,
    startPolling() {
      if (pollMs) timer ??= setInterval(() => emit('poll'), pollMs);
    },
    onConnect() {
      if (!timer) return;
      stopPolling();
      emit('poll');
    },
  };
}

onTokenChange(() => void syncSocket());

/** Keeps the socket in sync with the token, so a previous user's socket is never left open. */
async function syncSocket(): Promise<void> {
  const token = getToken();
  if (socketToken && socketToken !== token) close();
  if (!token || socketToken || !subscriptions.size) return;
  socketToken = token;
  try {
    const { io } = await import('socket.io-client');
    if (socketToken === token) open(io, token);
  } catch {
    if (socketToken === token) close();
  }
}

function close() {
  socket?.disconnect();
  socket = socketToken = null;
  pollAll();
}

function open(io: typeof import('socket.io-client').io, token: string) {
  const opened = io(API_ORIGIN, {
    path: '/socket.io',
    transports: ['websocket'],
    auth: { token, ccode: COMPANY_CODE },
    query: { ccode: COMPANY_CODE },
    reconnectionDelay: 1500,
    timeout: 12_000,
    forceNew: true,
  });
  socket = opened;
  opened.on('connect', () => {
    for (const subscription of subscriptions) subscription.onConnect();
  });
  opened.on('connect_error', pollAll);
  opened.on('disconnect', pollAll);
  for (const event of SOCKET_EVENTS) {
    opened.on(event, (payload: unknown) => {
      for (const { emit } of subscriptions) emit(event, payload);
    });
  }
}

function pollAll() {
  for (const { startPolling } of subscriptions) startPolling();
}
