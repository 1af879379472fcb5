import { on } from './device';
import type { Unsubscribe } from './types';

let listeners: (() => boolean)[] = [];
on('keys', 'back', () => void listeners.some((handles) => handles()));

export function onBackKey(listener: () => boolean): Unsubscribe {
  const own = () => listener();
  listeners = [own, ...listeners];
  return () => {
    listeners = listeners.filter((each) => each !== own);
  };
}
