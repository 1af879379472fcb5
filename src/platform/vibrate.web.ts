import { recordCall } from './device';

export function vibrate(pattern: number | number[]) {
  recordCall('vibrate', 'start', { pattern }, undefined);
  // A browser's pattern starts with the first buzz, and only after a touch.
  const [pause = 0, ...rest] = typeof pattern === 'number' ? [0, pattern] : pattern;
  if (globalThis.navigator?.userActivation?.hasBeenActive) {
    navigator.vibrate?.(pause ? [0, pause, ...rest] : rest);
  }
}
