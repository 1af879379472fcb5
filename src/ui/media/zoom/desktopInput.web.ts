import type { Unsubscribe } from '@/platform/types';

import type { OnKey, OnWheel } from './desktopInput';

/** Calls the listener with the wheel's delta and the pointer's position in the view. */
export function listenToWheel(view: unknown, listener: OnWheel): Unsubscribe {
  if (!(view instanceof HTMLElement)) return () => {};
  const onWheel = (event: WheelEvent) => {
    // Otherwise a trackpad pinch zooms the whole browser page.
    event.preventDefault();
    const { left, top } = view.getBoundingClientRect();
    const delta = event.deltaY * (event.ctrlKey ? -0.01 : -0.002);
    listener(delta, event.clientX - left, event.clientY - top);
  };
  view.addEventListener('wheel', onWheel, { passive: false });
  return () => view.removeEventListener('wheel', onWheel);
}

/** Listens for keys without modifiers, wherever the focus is. */
export function listenToKeys(listener: OnKey): Unsubscribe {
  const onKeyDown = (event: KeyboardEvent) => {
    const isPlain = !event.ctrlKey && !event.metaKey && !event.altKey;
    if (isPlain && listener(event.key)) event.preventDefault();
  };
  addEventListener('keydown', onKeyDown);
  return () => removeEventListener('keydown', onKeyDown);
}
