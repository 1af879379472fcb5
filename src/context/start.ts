/** Brings everything that pages share to life, and keeps it up to date. */
import { onForeground, onOnline } from '@/platform/appState';

import { startAppearance } from './appearance';
import { startCart } from './cart';
import {
  busy,
  isConfigurationOld,
  loadConfiguration,
  loadFirstConfiguration,
  showKnownLogo,
} from './configuration';
import { startCurrency } from './currency';
import { followPerson, followPush, registerAgain } from './followers';
import { restoreLanguage, startLanguage } from './language';
import { readSeenOnboarding } from './onboarding';
import { askAgain, restoreSession, watchCredentials } from './session';
import { startWishlist } from './wishlist';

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
  void askAgain();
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
