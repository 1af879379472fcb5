/**
 * The phone that the browser's stand-ins play, with the levers by which people and tests see what
 * the app asked of it, tell it how to answer, and make things happen.
 */
import type { Unsubscribe } from './types';

interface Asked {
  service: string;
  action: string;
  [detail: string]: unknown;
}
type Plan = [service: string, action: string, reply: unknown];

interface Device {
  /** What the app asked of the phone, oldest first. */
  log: Asked[];
  /** How the next such call ends; `{ error: '…' }` makes it fail. */
  answer(service: string, action: string, reply: unknown): void;
  emit(service: string, event: string, data?: unknown): void;
  /** What the key-value store holds under this name. */
  read(name: string): string | null;
}

/** What a phone is like before the app starts. */
interface DeviceStart {
  storage?: Record<string, string>;
  answers?: Plan[];
  launch?: { link?: string; notice?: Record<string, unknown> };
}

declare global {
  var __device: Device;
  var __deviceStart: DeviceStart | undefined;
}

export const deviceStart = (): DeviceStart => globalThis.__deviceStart ?? {};

/** What the key-value store holds. */
export const keptTexts = new Map<string, string>();
const listeners = new Map<string, Set<(data: unknown) => void>>();
let plans: Plan[] = [];

const device: Device = {
  log: [],
  answer: (...plan) => void plans.push(plan),
  emit(service, event, data) {
    for (const listener of [...(listeners.get(`${service} ${event}`) ?? [])]) listener(data);
  },
  read: (name) => keptTexts.get(name) ?? null,
};
globalThis.__device = device;
export const { emit } = device;

export function on<T>(service: string, event: string, listener: (data: T) => void): Unsubscribe {
  const name = `${service} ${event}`;
  const heard = listeners.get(name) ?? new Set();
  const own = (data: unknown) => listener(data as T);
  listeners.set(name, heard.add(own));
  return () => void heard.delete(own);
}

const planned = (service: string, action: string) =>
  plans.findIndex((plan) => plan[0] === service && plan[1] === action);
export const isPlanned = (service: string, action: string) => planned(service, action) >= 0;

/** The reply that was planned for this call, else `otherwise`; throws when it is to fail. */
export function reply<T>(service: string, action: string, otherwise: T): T {
  if (!isPlanned(service, action)) return otherwise;
  const answer = plans.splice(planned(service, action), 1)[0]?.[2];
  if (typeof answer === 'object' && answer && 'error' in answer) {
    throw new Error(String(answer.error));
  }
  return answer as T;
}

/** Notes what the app asks of the phone, and answers like `reply`. */
export function ask<T>(service: string, action: string, details: object, otherwise: T): T {
  device.log.push({ service, action, ...details });
  return reply(service, action, otherwise);
}

/**
 * Whether a person tries the app, so that a stand-in may open a real tab or save a real file.
 * A test reads the record instead: a new tab would send its page to the background.
 */
export const personAtHand = () =>
  typeof document !== 'undefined' && !globalThis.navigator?.webdriver;

/** A phone as it is before the app starts, for the next unit test. */
export function resetDevice() {
  device.log.length = 0;
  plans = [...(deviceStart().answers ?? [])];
  emit('device', 'reset');
  for (const [name, text] of Object.entries(deviceStart().storage ?? {})) keptTexts.set(name, text);
}
resetDevice();
