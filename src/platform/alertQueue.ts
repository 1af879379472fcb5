import type { AlertButton } from './types';

export interface Alert {
  title: string;
  message: string;
  buttons: AlertButton[];
  /** The button that dismissing the alert counts as; without one, the user has to choose. */
  dismissButton?: AlertButton;
}

/** Shows alerts one at a time. `present` displays one and reports the chosen button. */
export function createAlertQueue(
  present: (alert: Alert, choose: (button?: AlertButton) => void) => void,
) {
  const queue: Alert[] = [];
  let currentId = 0;

  function showFirst() {
    const alert = queue[0];
    if (!alert) return;
    const id = ++currentId;
    present(alert, (button) => {
      if (id !== currentId) return;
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
