/*
 * Returns the position the device module supplies, or null by default or when it throws.
 */
import { recordCall } from './device';
import type { Position } from './types';

export async function currentPosition(_limits: {
  timeoutMs: number;
  maxAgeMs: number;
}): Promise<Position | null> {
  try {
    return recordCall<Position | null>('position', 'current', {}, null);
  } catch {
    return null;
  }
}
