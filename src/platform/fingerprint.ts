import type { PromptResult } from './types';

const load = () => import('expo-local-authentication').catch(() => null);

/** Whether the device has a sensor and a finger is enrolled in its settings. */
export async function hasFingerprint(): Promise<boolean> {
  const sensor = await load();
  return !!sensor && (await sensor.hasHardwareAsync()) && sensor.isEnrolledAsync();
}

/** Shows the system prompt, which also accepts the screen lock. Null in a build without the module. */
export async function promptFingerprint(message: string): Promise<PromptResult | null> {
  const sensor = await load();
  if (!sensor) return null;
  return sensor.authenticateAsync({
    promptMessage: message,
    cancelLabel: 'Cancel',
    disableDeviceFallback: false,
  });
}
