import { Linking } from 'react-native';

import { showAlert } from './alerts';

export interface Refusal {
  title: string;
  message: string;
}

/**
 * Reports a refused permission. Once it is refused for good, Android never asks again, and only the
 * phone's settings can grant it: then the alert leads there, and shows even without a `refusal`.
 */
export function reportRefusal(device: string, isFinal: boolean, refusal?: Refusal) {
  if (!isFinal) return refusal && showAlert(refusal.title, refusal.message);
  const { title, message } = refusal ?? {
    title: `No access to the ${device}`,
    message: `Allow it in the phone's settings.`,
  };
  showAlert(title, message, [
    { text: 'Not now', style: 'cancel' },
    { text: 'Open settings', onPress: () => void Linking.openSettings().catch(() => {}) },
  ]);
}
