/** Brings everything that pages share to life, and keeps it up to date. */
import { onForeground, onOnline } from '@/platform/appState';

import {
  busy,
  isConfigurationOld,
  loadConfiguration,
  loadFirstConfiguration,
  showKnownLogo,
} from './config/configuration';
import { startAppearance } from './preferences/appearance';
import { startCurrency } from './preferences/currency';
import { restoreLanguage, startLanguage } from './preferences/language';
import { readSeenOnboarding } from './preferences/onboarding';
import { revalidateSession, restoreSession, watchCredentials } from './session/session';
import { followPerson, followPush, registerAgain } from './session/sessionEffects';
import { startCart } from './shopping/cart';
import { startWishlist } from './shopping/wishlist';

/** All that the first page waits for, side by side. */
async function restore() {
  void showKnownLogo();
  await Promise.allSettled([
    loadFirstConfiguration(),
    restoreSession(),
    restoreLanguage(),
    readSeenOnboarding(),
  ]);
  busy.patch({ restoring: false });
}

/** Done when the first page can be chosen. */
export const whenRestored = () =>
  new Promise<void>((done) => {
    const check = () => busy.get().restoring || done();
    busy.subscribe(check);
    check();
  });

/** Makes up for what a server out of reach could not tell. */
function catchUp() {
  if (busy.get().restoring) return;
  if (isConfigurationOld()) void loadConfiguration({ keep: true });
  void revalidateSession();
  registerAgain();
}

/** Runs once; answers how to stop. */
export function start(): () => void {
  const ends = [
    startAppearance(),
    startLanguage(),
    startCurrency(),
    watchCredentials(),
    followPerson(),
    followPush(),
    startCart(),
    startWishlist(),
    onForeground(catchUp),
    onOnline(catchUp),
  ];
  void restore();
  return () => ends.forEach((end) => end());
}
