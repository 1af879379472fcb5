import { recordCall } from './device';
import type { Unsubscribe } from './types';

export function keepAwake(): Unsubscribe {
  recordCall('screen', 'keepAwake', {}, undefined);
  const lock = globalThis.navigator?.wakeLock?.request('screen');
  // Refused in a hidden tab and on a low battery.
  lock?.catch(() => {});
  return () => {
    recordCall('screen', 'release', {}, undefined);
    lock?.then((held) => held.release()).catch(() => {});
  };
}
