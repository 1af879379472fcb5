/** Starts the app-wide stores and keeps them up to date. */
import { onForeground, onOnline } from '@/platform/appState';

import {
  loadingState,
  isConfigurationStale,
  loadConfiguration,
  loadFirstConfiguration,
  retryFirstConfiguration,
  showCachedLogo,
} from './config/configuration';
import { adjustReminders } from './notifications/push';
import { startAppearance } from './preferences/appearance';
import { startCurrency } from './preferences/currency';
import { restoreLanguage, startLanguage } from './preferences/language';
import { readSeenOnboarding } from './preferences/onboarding';
import { revalidateSession, restoreSession, watchTokenExpiry } from './session/session';
import {
  watchUser,
  watchPushRegistration,
  refreshAccess,
  retryPushRegistration,
} from './session/sessionEffects';
import { startCart } from './shopping/cart';
import { areHeartsStale, refreshHearts, startHearts } from './shopping/hearts';

/** Loads, in parallel, everything that the first screen waits for. */
async function restore() {
  void showCachedLogo();
  // `allSettled` rather than `all`: if one of these rejects, the others are still awaited and
  // `restoring` is still cleared, so the app can't get stuck at its first screen.
  await Promise.allSettled([
    loadFirstConfiguration(),
    restoreSession(),
    restoreLanguage(),
    readSeenOnboarding(),
  ]);
  // Lets `whenRestored` resolve and `catchUp` run.
  loadingState.patch({ restoring: false });
  void retryFirstConfiguration();
  void refreshHearts();
  void adjustReminders();
}

/** Resolves once the first route can be chosen. */
export const whenRestored = () =>
  new Promise<void>((resolve) => {
    const check = () => loadingState.get().restoring || resolve();
    loadingState.subscribe(check);
    // The subscription reports changes only, so a flag that is already cleared needs this direct
    // check. Further calls to `resolve` have no effect.
    check();
  });

/** Retries whatever failed while the server was unreachable. */
function catchUp() {
  // `restore` is still loading the same state, and catching up now would duplicate its requests.
  if (loadingState.get().restoring) return;
  if (isConfigurationStale()) void loadConfiguration({ keepCurrent: true });
  void revalidateSession();
  refreshAccess();
  retryPushRegistration();
  void adjustReminders();
  if (areHeartsStale()) void refreshHearts();
}

/** Call once; returns the cleanup function. */
export function start({ isolatedQa = false } = {}): () => void {
  // These subscribe before `restore` begins, so they are in place when the saved session comes
  // back.
  const unsubscribes = [
    startAppearance(),
    startLanguage(),
    startCurrency(),
    watchTokenExpiry(),
    watchUser(),
    watchPushRegistration(),
    startCart(),
    startHearts(),
  ];
  if (isolatedQa) {
    // Nothing is restored in this mode, so the flag must be cleared here or `whenRestored` would
    // never resolve.
    loadingState.patch({ restoring: false });
  } else {
    unsubscribes.push(onForeground(catchUp), onOnline(catchUp));
    void restore();
  }
  return () => unsubscribes.forEach((unsubscribe) => unsubscribe());
}
