/** Whether onboarding was completed on this device. */
import { createStore } from '@/lib/store';
import { deviceStorage } from '@/platform/deviceStorage';

export const seenOnboarding = createStore(false);

export const readSeenOnboarding = async () =>
  seenOnboarding.set((await deviceStorage.seenOnboarding.read()) === '1');

export async function completeOnboarding(): Promise<void> {
  seenOnboarding.set(true);
  await deviceStorage.seenOnboarding.write('1');
}
