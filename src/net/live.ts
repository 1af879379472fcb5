/**
 * News about the signed-in customer: one connection for the whole app, opened when the first page
 * asks. While there is none, each page is told to look for itself from time to time.
 */
import type { Socket } from 'socket.io-client';

import { API_ORIGIN, COMPANY_CODE } from '@/config';

import { getToken, onTokenChange } from './storefront/core';

const NEWS = ['live:ready', 'customer:status'] as const;
export type CustomerLiveEvent = (typeof NEWS)[number] | 'poll';
type Listener = (event: CustomerLiveEvent, payload?: unknown) => void;

const PATIENCE = 8000;

interface Subscription {
  tell: Listener;
  poll(): void;
  /** Looks once more: what happened while the line was down came through to nobody. */
  connected(): void;
  stopPolling(): void;
}
const subscriptions = new Set<Subscription>();

let socket: Socket | null = null;
/** The credential that the connection is, or is about to be, open for. */
let openFor: string | null = null;

export const customerSocket = (): Socket | null => socket;

export async function connectCustomerLive(
  callback: Listener,
  { pollMs = 25_000 } = {},
): Promise<() => void> {
  const subscription = subscribe(callback, pollMs);
  subscriptions.add(subscription);
  void follow();
  if (!openFor) subscription.poll();
  const check = setTimeout(() => {
    if (!socket?.connected) subscription.poll();
  }, PATIENCE);
  return () => {
    clearTimeout(check);
    subscriptions.delete(subscription);
    subscription.stopPolling();
  };
}

function subscribe(callback: Listener, pollMs: number): Subscription {
  let timer: ReturnType<typeof setInterval> | undefined;
  const tell: Listener = (event, payload) => {
    try {
      callback(event, payload);
    } catch {
      // One page's trouble is not the others'.
    }
  };
  function stopPolling() {
    clearInterval(timer);
    timer = undefined;
  }
  return {
    tell,
    stopPolling,
    poll() {
      if (pollMs) timer ??= setInterval(() => tell('poll'), pollMs);
    },
    connected() {
      if (!timer) return;
      stopPolling();
      tell('poll');
    },
  };
}

onTokenChange(() => void follow());

/** Keeps the connection in step with who is signed in: nobody else's is ever used or left open. */
async function follow(): Promise<void> {
  const token = getToken();
  if (openFor && openFor !== token) close();
  if (!token || openFor || !subscriptions.size) return;
  openFor = token;
  try {
    const { io } = await import('socket.io-client');
    if (openFor === token) open(io, token);
  } catch {
    if (openFor === token) close();
  }
}

function close() {
  socket?.disconnect();
  socket = openFor = null;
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
    for (const subscription of subscriptions) subscription.connected();
  });
  opened.on('connect_error', pollAll);
  opened.on('disconnect', pollAll);
  for (const event of NEWS) {
    opened.on(event, (payload: unknown) => {
      for (const { tell } of subscriptions) tell(event, payload);
    });
  }
}

function pollAll() {
  for (const { poll } of subscriptions) poll();
}
