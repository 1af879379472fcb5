import { useEffect, useInsertionEffect, useLayoutEffect, useRef } from 'react';
import type { GestureResponderEvent, View } from 'react-native';

const focusOn = (element: Element | null | undefined) =>
  element instanceof HTMLElement && element.focus({ preventScroll: true });

/**
 * The keyboard's focus goes to the page that opens, and back to what was pressed when the page
 * under it returns. `isThere`: the page didn't open, it was there from the start.
 */
export function useScreenFocus(active: boolean, isThere = false) {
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

/** Was pressed last. Switched off while its action runs, it can't hold the focus itself. */
let lastPressed: Element | null = null;

/** Once a dialog has closed, the focus is back on what opened it. */
export function useFocusReturn(open: boolean) {
  const opener = useRef<Element | null>(null);
  // Before the dialog is drawn: a field in it may take the focus at once.
  useInsertionEffect(() => {
    const focused = document.activeElement;
    if (open) opener.current = focused === document.body ? lastPressed : focused;
  }, [open]);
  useEffect(() => {
    if (!open) return;
    // After the toolkit, which gives it back to whatever had it when the dialog last showed.
    return () => void setTimeout(() => focusOn(opener.current));
  }, [open]);
}

/** A button that is switched off while its action runs has the focus again afterwards. */
export function useKeptFocus(off: boolean) {
  const pressed = useRef<Element | null>(null);
  useLayoutEffect(() => {
    if (off) return;
    const button = pressed.current;
    pressed.current = null;
    const focused = document.activeElement;
    if (focused === document.body) focusOn(button);
    // An alert that tells how it ended has the focus first.
    focused?.closest('dialog')?.addEventListener('close', () => focusOn(button));
  }, [off]);
  return (event: GestureResponderEvent) => {
    lastPressed = pressed.current = event.currentTarget as unknown as Element;
  };
}
