/** Screens and features that the server enables or disables for the signed-in user. */
import { createStore } from '@/lib/store';
import { asRecord, type Fields } from '@/net/reading';
import { api } from '@/net/storefront';

interface AppAccessOverrides {
  screens: Fields;
  features: Record<string, Fields>;
}

const NONE: AppAccessOverrides = { screens: {}, features: {} };
export const overrides = createStore<AppAccessOverrides>(NONE);

export const resetOverrides = () => overrides.set(NONE);

let hasFailed = false;
/** Whether the last request for the current user failed. */
export const overridesFailed = () => hasFailed;

/** The response is ignored if `isSameUser` returns false by the time it arrives. */
export async function loadOverrides(isSameUser: () => boolean): Promise<void> {
  const response = await api.myAppAccess();
  if (!isSameUser()) return;
  hasFailed = response.success !== true;
  if (hasFailed) return;
  const features = Object.entries(asRecord(response.features));
  overrides.set({
    screens: asRecord(response.screens),
    features: Object.fromEntries(features.map(([module, keys]) => [module, asRecord(keys)])),
  });
}
