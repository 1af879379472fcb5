import { on } from './device';
import type { Unsubscribe } from './types';

let listeners: (() => boolean)[] = [];
const pressed = () => void listeners.some((handles) => handles());

// Escape acts as the back key, and vice versa. React Native modals get its keyup on
// the document first and consume it, as they consume the back key on Android.
globalThis.addEventListener?.('keyup', (event) => {
  if ('key' in event && event.key === 'Escape' && !event.defaultPrevented) pressed();
});
on('keys', 'back', () => {
  if (typeof document === 'undefined') return pressed();
  document.dispatchEvent(
    new KeyboardEvent('keyup', { key: 'Escape', bubbles: true, cancelable: true }),
  );
});

export function onBackKey(listener: () => boolean): Unsubscribe {
  const entry = () => listener();
  listeners = [entry, ...listeners];
  return () => {
    listeners = listeners.filter((each) => each !== entry);
  };
}
