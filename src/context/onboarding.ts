/** Whether the introduction was seen on this device. */
import { kept } from '@/platform/kept';

import { createStore } from './store';

export const seenOnboarding = createStore(false);

export const readSeenOnboarding = async () =>
  seenOnboarding.set((await kept.seenOnboarding.read()) === '1');

export async function completeOnboarding(): Promise<void> {
  seenOnboarding.set(true);
  await kept.seenOnboarding.write('1');
}
