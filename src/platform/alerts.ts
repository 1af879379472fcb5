import { Alert } from 'react-native';

import { createAlertQueue } from './alertQueue';
import { onForeground } from './appState';
import type { AlertButton } from './types';

const queue = createAlertQueue(({ title, message, buttons, leave }, choose) =>
  Alert.alert(
    title,
    message,
    buttons.map((button) => ({ ...button, onPress: () => choose(button) })),
    { cancelable: leave !== undefined, onDismiss: () => choose(leave) },
  ),
);
// Android drops an alert that comes up while another app is in front, and never says so.
onForeground(queue.showAgain);

/** Shows an alert, after those that are still open. At most three buttons. */
export function showAlert(title: string, message?: string, buttons?: AlertButton[]) {
  queue.add(title, message, buttons);
}
