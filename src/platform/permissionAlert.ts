import { Linking } from 'react-native';

import { showAlert } from './alerts';

export interface PermissionAlert {
  title: string;
  message: string;
}

/**
 * Reports a denied permission with `alert`. If `isFinal`, Android won't ask again, so there is
 * always an alert, with a button that opens the phone's settings.
 */
export function alertPermissionDenied(device: string, isFinal: boolean, alert?: PermissionAlert) {
  if (!isFinal) return alert && showAlert(alert.title, alert.message);
  const { title, message } = alert ?? {
    title: `No access to the ${device}`,
    message: `Allow it in the phone's settings.`,
  };
  showAlert(title, message, [
    { text: 'Not now', style: 'cancel' },
    { text: 'Open settings', onPress: () => void Linking.openSettings().catch(() => {}) },
  ]);
}
