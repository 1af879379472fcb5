import { Vibration } from 'react-native';

/** Milliseconds, or a pattern that starts with a pause: [pause, buzz, pause, buzz …]. */
export function vibrate(pattern: number | number[]) {
  Vibration.vibrate(pattern);
}
