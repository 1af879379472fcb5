import { on } from './device';
import type { Unsubscribe } from './types';

let listeners: (() => boolean)[] = [];
const pressed = () => void listeners.some((handles) => handles());

// The Escape key is the back key, and the other way round: dialogs of the toolkit hear its release
// on the document first and keep it to themselves, as they do on a phone.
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
  const own = () => listener();
  listeners = [own, ...listeners];
  return () => {
    listeners = listeners.filter((each) => each !== own);
  };
}
