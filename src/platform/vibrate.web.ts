import { ask } from './device';

export function vibrate(pattern: number | number[]) {
  ask('vibrate', 'vibrate', { pattern }, undefined);
}
