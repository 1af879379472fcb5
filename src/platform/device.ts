/**
 * The simulated device behind the web shims. Through `__device`, tests and developers can read the
 * app's calls, queue replies and emit events.
 */
import type { BuildExtra, Insets, Unsubscribe } from './types';

interface DeviceCall {
  service: string;
  action: string;
  [detail: string]: unknown;
}
type QueuedReply = [service: string, action: string, reply: unknown];

interface Device {
  /** The app's device calls, oldest first. */
  log: DeviceCall[];
  /** Queues the reply to the next such call; `{ error: '…' }` makes it fail. */
  answer(service: string, action: string, reply: unknown): void;
  emit(service: string, event: string, data?: unknown): void;
  /** Reads a value from the key-value store. */
  read(name: string): string | null;
}

/** The device's state before the app starts. */
interface DeviceStart {
  storage?: Record<string, string>;
  answers?: QueuedReply[];
  launch?: { link?: string; notice?: Record<string, unknown> };
  /** Overrides build settings, so that one web build can be tested as any edition. */
  build?: BuildExtra;
  /** What the system bars cover; `__device.emit('insets', 'change', …)` replaces it. */
  insets?: Partial<Insets>;
  /** The text size of the phone's settings; `__device.emit('fontScale', 'change', …)` replaces it. */
  fontScale?: number;
}

declare global {
  var __device: Device;
  var __deviceStart: DeviceStart | undefined;
}

export const deviceStart = (): DeviceStart => globalThis.__deviceStart ?? {};

/** The contents of the key-value store. */
export const storedValues = new Map<string, string>();
const listeners = new Map<string, Set<(data: unknown) => void>>();
let queuedReplies: QueuedReply[] = [];

const device: Device = {
  log: [],
  answer: (...queued) => void queuedReplies.push(queued),
  emit(service, event, data) {
    for (const listener of [...(listeners.get(`${service} ${event}`) ?? [])]) listener(data);
  },
  read: (name) => storedValues.get(name) ?? null,
};
globalThis.__device = device;
export const { emit } = device;

export function on<T>(service: string, event: string, listener: (data: T) => void): Unsubscribe {
  const name = `${service} ${event}`;
  const subscribers = listeners.get(name) ?? new Set();
  const entry = (data: unknown) => listener(data as T);
  listeners.set(name, subscribers.add(entry));
  return () => void subscribers.delete(entry);
}

const queuedIndex = (service: string, action: string) =>
  queuedReplies.findIndex((queued) => queued[0] === service && queued[1] === action);
export const hasQueuedReply = (service: string, action: string) =>
  queuedIndex(service, action) >= 0;

/** Returns the queued reply for this call, else `fallback`; throws for a queued error. */
export function reply<T>(service: string, action: string, fallback: T): T {
  if (!hasQueuedReply(service, action)) return fallback;
  const value = queuedReplies.splice(queuedIndex(service, action), 1)[0]?.[2];
  if (typeof value === 'object' && value && 'error' in value) {
    throw new Error(String(value.error));
  }
  return value as T;
}

/** Logs a device call, then returns its `reply`. */
export function recordCall<T>(service: string, action: string, details: object, fallback: T): T {
  device.log.push({ service, action, ...details });
  return reply(service, action, fallback);
}

/**
 * True outside automated tests, where a shim may open a real tab or save a real file. Tests read
 * the log instead: a new tab would send their page to the background.
 */
export const isInteractive = () =>
  typeof document !== 'undefined' && !globalThis.navigator?.webdriver;

/** Restores the initial state, between unit tests. */
export function resetDevice() {
  device.log.length = 0;
  queuedReplies = [...(deviceStart().answers ?? [])];
  emit('device', 'reset');
  for (const [name, text] of Object.entries(deviceStart().storage ?? {}))
    storedValues.set(name, text);
}
resetDevice();
