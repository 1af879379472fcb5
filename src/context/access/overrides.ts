/** Pages and features that the server switches on or off for this one person. */
import { createStore } from '@/lib/store';
import { asRecord, type Fields } from '@/net/reading';
import { api } from '@/net/storefront';

interface Overrides {
  screens: Fields;
  features: Record<string, Fields>;
}

const NONE: Overrides = { screens: {}, features: {} };
export const overrides = createStore<Overrides>(NONE);

export const dropOverrides = () => overrides.set(NONE);

/** `isStill`: whether the person whom this asks about is the one signed in. */
export async function loadOverrides(isStill: () => boolean): Promise<void> {
  const answer = await api.myAppAccess();
  if (answer.success !== true || !isStill()) return;
  const features = Object.entries(asRecord(answer.features));
  overrides.set({
    screens: asRecord(answer.screens),
    features: Object.fromEntries(features.map(([module, keys]) => [module, asRecord(keys)])),
  });
}
