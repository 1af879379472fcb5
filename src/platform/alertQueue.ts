import type { AlertButton } from './types';

export interface Alert {
  title: string;
  message: string;
  buttons: AlertButton[];
  /** The button that dismissing the alert counts as; without one, the user has to choose. */
  dismissButton?: AlertButton;
}

/** Android's measure of a double tap. */
export const DOUBLE_TAP_MS = 300;

let closedAt = -Infinity;
/** Whether an alert closed just before a tap at this time, on the clock of the touch events. */
export const alertJustClosed = (time: number) => Math.abs(time - closedAt) < DOUBLE_TAP_MS;

/**
 * Shows alerts one at a time. `present` displays one and reports the chosen button. An alert that
 * was answered by a double tap, before anybody could read it, can be shown again.
 */
export function createAlertQueue(
  present: (alert: Alert, choose: (button?: AlertButton) => void) => void,
  showsUnreadAgain = false,
) {
  const queue: Alert[] = [];
  let currentId = 0;

  function showFirst() {
    const alert = queue[0];
    if (!alert) return;
    const id = ++currentId;
    const shownAt = performance.now();
    present(alert, (button) => {
      if (id !== currentId) return;
      const now = performance.now();
      if (now - shownAt >= DOUBLE_TAP_MS) closedAt = now;
      else if (showsUnreadAgain) return showFirst();
      currentId += 1;
      queue.shift();
      showFirst();
      button?.onPress?.();
    });
  }

  return {
    add(title: string, message = '', buttons: AlertButton[] = []) {
      const choices = buttons.length ? buttons : [{ text: 'OK' }];
      const dismissButton =
        choices.find(({ style }) => style === 'cancel') ??
        (choices.length === 1 ? choices[0] : undefined);
      if (queue.push({ title, message, buttons: choices, dismissButton }) === 1) showFirst();
    },
    /** For an alert that Android may have dropped; the earlier dialog's result is ignored. */
    showAgain: showFirst,
  };
}
