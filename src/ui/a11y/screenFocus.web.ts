import { useEffect, useInsertionEffect, useLayoutEffect, useRef } from 'react';
import type { GestureResponderEvent, View } from 'react-native';

const focusOn = (element: Element | null | undefined) =>
  element instanceof HTMLElement && element.focus({ preventScroll: true });

/**
 * Moves keyboard focus to a screen when it opens, and back to its last focused element when it
 * becomes active again. `skipInitialFocus` is for a screen that is there at launch.
 */
export function useScreenFocus(active: boolean, skipInitialFocus = false) {
  const ref = useRef<View>(null);
  const lastFocused = useRef<Element | null>(null);
  const skipFocus = useRef(skipInitialFocus);
  useLayoutEffect(() => {
    const screen = ref.current as unknown as HTMLElement | null;
    if (!screen || !active) return;
    const frame = requestAnimationFrame(() => {
      if (skipFocus.current) return;
      // Don't steal focus from an auto-focused input.
      if (screen.contains(document.activeElement)) return;
      if (!screen.hasAttribute('tabindex')) screen.tabIndex = -1;
      screen.style.outline = 'none';
      focusOn(
        lastFocused.current && screen.contains(lastFocused.current) ? lastFocused.current : screen,
      );
    });
    return () => {
      cancelAnimationFrame(frame);
      skipFocus.current = false;
      if (screen.contains(document.activeElement)) lastFocused.current = document.activeElement;
    };
  }, [active]);
  return ref;
}

/** Stands in for `activeElement`: a button loses focus when it is disabled while busy. */
let lastPressed: Element | null = null;

/** Returns focus to the element that opened a modal once it closes. */
export function useFocusReturn(open: boolean) {
  const opener = useRef<Element | null>(null);
  // Runs before the modal's content mounts, since an input in it may auto-focus.
  useInsertionEffect(() => {
    const focused = document.activeElement;
    if (open) opener.current = focused === document.body ? lastPressed : focused;
  }, [open]);
  useEffect(() => {
    if (!open) return;
    // Deferred to run after react-native-web's own restore, which picks a stale element.
    return () => void setTimeout(() => focusOn(opener.current));
  }, [open]);
}

/** Gives focus back to a button that was disabled while its action ran. */
export function useRefocusWhenEnabled(disabled: boolean) {
  const pressed = useRef<Element | null>(null);
  useLayoutEffect(() => {
    if (disabled) return;
    const button = pressed.current;
    pressed.current = null;
    // A busy form disables all its buttons, also those that were pressed before.
    if (button !== lastPressed) return;
    const focused = document.activeElement;
    if (focused === document.body) focusOn(button);
    // If the action opened an alert, wait until it closes.
    focused?.closest('dialog')?.addEventListener('close', () => focusOn(button));
  }, [disabled]);
  return (event: GestureResponderEvent) => {
    lastPressed = pressed.current = event.currentTarget as unknown as Element;
  };
}
