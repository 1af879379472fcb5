import { useInsertionEffect, useLayoutEffect, useRef } from 'react';
import type { GestureResponderEvent, View } from 'react-native';

const focusOn = (element: Element | null | undefined) =>
  element instanceof HTMLElement && element.focus({ preventScroll: true });

/**
 * The keyboard's focus goes to the page that opens, and back to what was pressed when the page
 * under it returns. `isThere`: the page didn't open, it was there from the start.
 */
export function usePageFocus(active: boolean, isThere = false) {
  const ref = useRef<View>(null);
  const left = useRef<Element | null>(null);
  const keeps = useRef(isThere);
  useLayoutEffect(() => {
    const page = ref.current as unknown as HTMLElement | null;
    if (!page || !active) return;
    const opened = requestAnimationFrame(() => {
      if (keeps.current) return;
      // A field that took the focus by itself keeps it.
      if (page.contains(document.activeElement)) return;
      if (!page.hasAttribute('tabindex')) page.tabIndex = -1;
      page.style.outline = 'none';
      focusOn(left.current && page.contains(left.current) ? left.current : page);
    });
    return () => {
      cancelAnimationFrame(opened);
      keeps.current = false;
      if (page.contains(document.activeElement)) left.current = document.activeElement;
    };
  }, [active]);
  return ref;
}

/** Once a dialog has closed, the focus is back on what opened it. */
export function useFocusReturn(open: boolean) {
  // Before the dialog is drawn: a field in it may take the focus at once.
  useInsertionEffect(() => {
    if (!open) return;
    const opener = document.activeElement;
    const stop = opener?.getAttribute('tabindex');
    return () =>
      void setTimeout(() => {
        focusOn(opener);
        // The toolkit's dialogs take their opener out of the tab order.
        if (stop === null) opener?.removeAttribute('tabindex');
      });
  }, [open]);
}

/** A button that is switched off while its action runs has the focus again afterwards. */
export function useKeptFocus(off: boolean) {
  const pressed = useRef<Element | null>(null);
  useLayoutEffect(() => {
    if (off) return;
    if (document.activeElement === document.body) focusOn(pressed.current);
    pressed.current = null;
  }, [off]);
  return (event: GestureResponderEvent) => {
    pressed.current = event.currentTarget as unknown as Element;
  };
}
