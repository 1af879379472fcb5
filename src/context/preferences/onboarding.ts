/** Whether onboarding was completed on this device. */
import { createStore } from '@/lib/store';
import { deviceStorage } from '@/platform/deviceStorage';
import { keyValue } from '@/platform/store';

export const seenOnboarding = createStore(false);

export const readSeenOnboarding = async () =>
  seenOnboarding.set((await deviceStorage.seenOnboarding.read()) === '1');

export async function completeOnboarding(): Promise<void> {
  seenOnboarding.set(true);
  // Unlike the entry's own `write`, this rejects when it fails.
  await keyValue.setItem(deviceStorage.seenOnboarding.name, '1');
}
