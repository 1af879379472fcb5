import { Alert } from 'react-native';

import { createAlertQueue } from './alertQueue';
import { onForeground } from './appState';
import type { AlertButton } from './types';

const queue = createAlertQueue(
  ({ title, message, buttons, dismissButton }, choose) =>
    Alert.alert(
      title,
      message,
      buttons.map((button) => ({ ...button, onPress: () => choose(button) })),
      { cancelable: dismissButton !== undefined, onDismiss: () => choose(dismissButton) },
    ),
  true,
);
// Android silently drops an alert raised while the app is in the background.
onForeground(queue.showAgain);

/** Shows an alert, after those that are still open. At most three buttons. */
export function showAlert(title: string, message?: string, buttons?: AlertButton[]) {
  queue.add(title, message, buttons);
}
