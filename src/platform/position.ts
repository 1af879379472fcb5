import type { Position } from './types';

/** Where the phone is, when it may tell; this asks for no permission. */
export async function currentPosition({
  timeoutMs,
  maxAgeMs,
}: {
  timeoutMs: number;
  maxAgeMs: number;
}): Promise<Position | null> {
  const tooLate = new Promise<null>((resolve) => setTimeout(resolve, timeoutMs, null));
  return Promise.race([tooLate, locate(maxAgeMs).catch(() => null)]);
}

async function locate(maxAge: number): Promise<Position | null> {
  const location = await import('expo-location');
  if (!(await location.getForegroundPermissionsAsync()).granted) return null;
  const fix =
    (await location.getLastKnownPositionAsync({ maxAge })) ??
    (await location.getCurrentPositionAsync({ accuracy: location.Accuracy.High }));
  return fix.coords;
}
