/*
 * Races a location lookup against a timer, so the caller gets a position or null and no rejection.
 * A lookup that loses the race isn't cancelled; its result is dropped.
 */
import type { Position } from './types';

/** The device's position, if permission was already granted; never prompts. */
export async function currentPosition({
  timeoutMs,
  maxAgeMs,
}: {
  timeoutMs: number;
  maxAgeMs: number;
}): Promise<Position | null> {
  const timeout = new Promise<null>((resolve) => setTimeout(resolve, timeoutMs, null));
  return Promise.race([timeout, locate(maxAgeMs).catch(() => null)]);
}

async function locate(maxAge: number): Promise<Position | null> {
  const location = await import('expo-location');
  if (!(await location.getForegroundPermissionsAsync()).granted) return null;
  // A fresh fix is requested only if none younger than `maxAge` is known.
  const fix =
    (await location.getLastKnownPositionAsync({ maxAge })) ??
    (await location.getCurrentPositionAsync({ accuracy: location.Accuracy.High }));
  return fix.coords;
}
