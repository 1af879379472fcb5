/*
 * Stands in for wheel input on phones: nothing is listened to, and unsubscribing does nothing.
 */
import type { Unsubscribe } from '@/platform/types';

export type OnWheel = (by: number, left: number, top: number) => void;

/** Phones have no wheel. */
export const listenToWheel =
  (_view: unknown, _listener: OnWheel): Unsubscribe =>
  () => {};
