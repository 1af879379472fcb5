import type { Unsubscribe } from '@/platform/types';

import type { OnKey, OnWheel } from './desktopInput';

/** How far the wheel turned, and where the pointer stands within the view. */
export function listenToWheel(view: unknown, listener: OnWheel): Unsubscribe {
  if (!(view instanceof HTMLElement)) return () => {};
  const turn = (event: WheelEvent) => {
    // Two fingers on a touch pad would zoom the browser's whole page otherwise.
    event.preventDefault();
    const { left, top } = view.getBoundingClientRect();
    const by = event.deltaY * (event.ctrlKey ? -0.01 : -0.002);
    listener(by, event.clientX - left, event.clientY - top);
  };
  view.addEventListener('wheel', turn, { passive: false });
  return () => view.removeEventListener('wheel', turn);
}

/** Keys wherever the focus is, as long as the browser has no use for them itself. */
export function listenToKeys(listener: OnKey): Unsubscribe {
  const press = (event: KeyboardEvent) => {
    const isPlain = !event.ctrlKey && !event.metaKey && !event.altKey;
    if (isPlain && listener(event.key)) event.preventDefault();
  };
  addEventListener('keydown', press);
  return () => removeEventListener('keydown', press);
}
