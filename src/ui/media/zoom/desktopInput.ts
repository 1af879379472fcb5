import type { Unsubscribe } from '@/platform/types';

export type OnWheel = (delta: number, left: number, top: number) => void;
/** Returns true when the key was handled. */
export type OnKey = (key: string) => boolean;

/** No-op on native. */
export const listenToWheel =
  (_view: unknown, _listener: OnWheel): Unsubscribe =>
  () => {};

/** No-op on native. */
export const listenToKeys =
  (_listener: OnKey): Unsubscribe =>
  () => {};
