import { useEffect, useRef, useState } from 'react';

import { keyboardHeight } from '@/platform/keyboard';
import { dismissKeyboard, onKeyboardHidden } from '@/ui/keyboard';

const SETTLE_MS = 60;

/**
 * Whether the search box has the focus. When it loses the focus, the customer card returns and
 * moves the list. That waits until the press that took the focus has ended, or the press would miss
 * its row.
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
      // Rotating the phone remounts the input, and the old one reports no blur.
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
      // With a hand scanner no keyboard is open, so there is room for the customer card.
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
