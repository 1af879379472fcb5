import { on } from './device';
import type { Unsubscribe } from './types';

let listeners: (() => boolean)[] = [];
let wasHandled = true;
const pressed = () => void (wasHandled = listeners.some((handles) => handles()));

// Escape acts as the back key, and vice versa. React Native modals get its keyup on
// the document first and consume it, as they consume the back key on Android.
globalThis.addEventListener?.('keyup', (event) => {
  if ('key' in event && event.key === 'Escape' && !event.defaultPrevented) pressed();
});

/** Returns false if nothing was left to close. */
function pressBackKey() {
  wasHandled = true;
  document.dispatchEvent(
    new KeyboardEvent('keyup', { key: 'Escape', bubbles: true, cancelable: true }),
  );
  return wasHandled;
}
on('keys', 'back', () => void (typeof document === 'undefined' ? pressed() : pressBackKey()));

/** More than one, because a busy page learns late of several quick steps back. */
const MAX_ENTRIES = 10;

/**
 * The browser's Back acts as the back key, too: it steps back through history entries that the app
 * has added. Browsers skip those added without a press, and then the rest as well.
 */
function handleBrowserBack() {
  const position = () => Number((history.state as { position?: number } | null)?.position ?? 0);
  let current = position();
  const addEntry = () => {
    if (current < MAX_ENTRIES) history.pushState({ position: ++current }, '');
  };
  // A screen reader's press has no pointer events.
  window.addEventListener('click', addEntry, true);
  // Unlike `keydown`, it leaves out the keys that browsers don't count as a press, such as Escape.
  window.addEventListener('keypress', addEntry, true);
  window.addEventListener('popstate', () => {
    const previous = current;
    current = position();
    if (current >= previous) return;
    // To the first entry and, from there, out of the app.
    if (!pressBackKey()) history.go(-current || -1);
    else if (!current) history.forward();
  });
}
if (typeof document !== 'undefined') {
  ignoreBrowserEscape();
  handleBrowserBack();
}

/**
 * An Escape that closes the browser's find bar or print dialog reaches the page without its first
 * keydown: as a keyup or, if it is held, after repeated keydowns.
 */
function ignoreBrowserEscape() {
  let isDown = false;
  const filter = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' || !event.isTrusted) return;
    if (event.type === 'keydown') {
      isDown ||= !event.repeat;
    } else {
      if (!isDown) event.stopImmediatePropagation();
      isDown = false;
    }
  };
  window.addEventListener('keydown', filter, true);
  window.addEventListener('keyup', filter, true);
}

export function onBackKey(listener: () => boolean): Unsubscribe {
  const entry = () => listener();
  listeners = [entry, ...listeners];
  return () => {
    listeners = listeners.filter((each) => each !== entry);
  };
}
