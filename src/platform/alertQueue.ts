import type { AlertButton } from './types';

export interface Alert {
  title: string;
  message: string;
  buttons: AlertButton[];
  /** What leaving the alert without a choice means; without it, the person has to choose. */
  leave?: AlertButton;
}

/** Alerts wait their turn. `present` shows one and tells the choice. */
export function createAlertQueue(
  present: (alert: Alert, choose: (button?: AlertButton) => void) => void,
) {
  const waiting: Alert[] = [];
  let shown = 0;

  function showFirst() {
    const alert = waiting[0];
    if (!alert) return;
    const turn = ++shown;
    present(alert, (button) => {
      if (turn !== shown) return;
      shown += 1;
      waiting.shift();
      showFirst();
      button?.onPress?.();
    });
  }

  return {
    add(title: string, message = '', buttons: AlertButton[] = []) {
      const choices = buttons.length ? buttons : [{ text: 'OK' }];
      const leave =
        choices.find(({ style }) => style === 'cancel') ??
        (choices.length === 1 ? choices[0] : undefined);
      if (waiting.push({ title, message, buttons: choices, leave }) === 1) showFirst();
    },
    /** For an alert that the phone may have dropped; a choice made in its first showing is void. */
    showAgain: showFirst,
  };
}
