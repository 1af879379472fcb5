/**
 * The phone that the browser's stand-ins play, with the levers by which people and tests see what
 * the app asked of it, tell it how to answer, and make things happen.
 */
import type { Unsubscribe } from './types';

export interface Asked {
  service: string;
  action: string;
  [detail: string]: unknown;
}
type Plan = [service: string, action: string, reply: unknown];

interface DeviceStart {
  storage?: Record<string, string>;
  answers?: Plan[];
  launch?: { link?: string; notice?: Record<string, unknown> };
}

export interface Device {
  /** What the app asked of the phone, oldest first. */
  log: Asked[];
  /** How the next such call ends; `{ error: '…' }` makes it fail. */
  answer(service: string, action: string, reply: unknown): void;
  emit(service: string, event: string, data?: unknown): void;
  /** What the key-value store holds under this name. */
  read(name: string): string | null;
}

declare global {
  var __device: Device | undefined;
  var __deviceStart: DeviceStart | undefined;
}

let plans: Plan[] = [...(globalThis.__deviceStart?.answers ?? [])];
const listeners = new Map<string, Set<(data: unknown) => void>>();
let reader: (name: string) => string | null = () => null;

const device: Device = {
  log: [],
  answer: (...plan) => void plans.push(plan),
  emit(service, event, data) {
    for (const listener of [...(listeners.get(`${service}.${event}`) ?? [])]) listener(data);
  },
  read: (name) => reader(name),
};
globalThis.__device = device;

export const deviceStart = (): DeviceStart => globalThis.__deviceStart ?? {};

export const isPlanned = (service: string, action: string) =>
  plans.some((plan) => plan[0] === service && plan[1] === action);

/** The reply that was planned for this call, or `otherwise`; throws when it was planned to fail. */
export function reply<T>(service: string, action: string, otherwise: T): T {
  const plan = plans.find((each) => each[0] === service && each[1] === action);
  if (!plan) return otherwise;
  plans = plans.filter((each) => each !== plan);
  const answer = plan[2];
  if (typeof answer === 'object' && answer !== null && 'error' in answer) {
    throw new Error(String(answer.error));
  }
  return answer as T;
}

/** Notes what the app asks of the phone, and answers like `reply`. */
export function ask<T>(
  service: string,
  action: string,
  details: Record<string, unknown>,
  otherwise: T,
): T {
  device.log.push({ ...details, service, action });
  return reply(service, action, otherwise);
}

export function on<T>(service: string, event: string, listener: (data: T) => void): Unsubscribe {
  const name = `${service}.${event}`;
  const heard = listeners.get(name) ?? new Set();
  listeners.set(name, heard.add(listener as (data: unknown) => void));
  return () => void heard.delete(listener as (data: unknown) => void);
}

export const readStoreWith = (read: typeof reader) => {
  reader = read;
};

/** For unit tests: forgets what was asked and planned. */
export function resetDevice() {
  device.log.length = 0;
  plans = [];
}
