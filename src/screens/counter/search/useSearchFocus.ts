import { useEffect, useRef, useState } from 'react';

import { keyboardHeight } from '@/platform/keyboard';
import { dismissKeyboard, onKeyboardHidden } from '@/ui/keyboard';

const SETTLE_MS = 60;

/**
 * Whether the search box has the focus. Losing it brings the customer card back and moves the
 * list, so that waits for the end of the press that took it, which would otherwise miss its row.
 */
export function useSearchFocus(onFocused: () => void) {
  const [isFocused, setFocused] = useState(false);
  const hasFocus = useRef(false);
  const isPressed = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  // Android's back key hides the keyboard but leaves the focus, and so the customer card hidden.
  useEffect(() => onKeyboardHidden(() => hasFocus.current && dismissKeyboard()), []);

  const settle = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => isPressed.current || setFocused(hasFocus.current), SETTLE_MS);
  };
  const release = () => {
    isPressed.current = false;
    settle();
  };

  return {
    isFocused,
    fieldProps: {
      // Turning the phone mounts the box anew, and the old one reports no blur.
      autoFocus: isFocused,
      onFocus: () => {
        hasFocus.current = true;
        setFocused(true);
        onFocused();
      },
      onBlur: () => {
        hasFocus.current = false;
        settle();
      },
      // A hand scanner leaves the focus there, but needs no room for a keyboard.
      onSubmitted: () => {
        if (keyboardHeight()) return;
        hasFocus.current = false;
        settle();
      },
    },
    screenProps: {
      onPointerDown: () => void (isPressed.current = true),
      onPointerUp: release,
      onPointerCancel: release,
      onPointerLeave: release,
    },
  };
}
