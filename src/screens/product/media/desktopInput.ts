import type { Unsubscribe } from '@/platform/types';

export type OnWheel = (by: number, left: number, top: number) => void;
/** True for a key that has done something. */
export type OnKey = (key: string) => boolean;

/** Phones have no wheel … */
export const listenToWheel =
  (_view: unknown, _listener: OnWheel): Unsubscribe =>
  () => {};

/** … and no arrow keys. */
export const listenToKeys =
  (_listener: OnKey): Unsubscribe =>
  () => {};
