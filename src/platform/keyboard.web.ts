/**
 * A browser doesn't report its keyboard. `__device.emit('keyboard', 'change', 300)` simulates
 * Android's, which covers the window's bottom without shrinking it; a height of 0 hides it.
 */
import { deviceStart, on } from './device';
import type { Unsubscribe } from './types';

let height = 0;
let panel: HTMLElement | undefined;

on<number>('keyboard', 'change', (next) => {
  height = next;
  panel?.remove();
  if (!height) return;
  const navigationBar = deviceStart().insets?.bottom ?? 0;
  panel = document.createElement('div');
  panel.ariaHidden = 'true';
  panel.dataset.testid = 'keyboard';
  panel.style.cssText = `position: fixed; inset: auto 0 0; height: ${height + navigationBar}px; background: #8a8f98; z-index: 2147483647`;
  document.body.append(panel);
});

export const keyboardHeight = (): number => height;

export const onKeyboardChange = (listener: () => void): Unsubscribe =>
  on('keyboard', 'change', listener);
