/** Side effects of a user change: access, wishlists and push registration. */
import { setConsent } from '@/diagnostics/analytics';
import { isStale } from '@/lib/dates';
import { createLatest } from '@/lib/latest';
import { getToken } from '@/net/storefront';
import {
  cancelReminder,
  canNotify,
  dismissShown,
  scheduledReminders,
} from '@/platform/notifications';

import { onSession } from './events';
import { identity, sameUser, session } from './session';
import { accessFailed, resetAccess, loadAccess } from '../access/access';
import { resetOverrides, loadOverrides, overridesFailed } from '../access/overrides';
import { configuration, loadingState } from '../config/configuration';
import { takeTap } from '../notifications/notificationBus';
import {
  ensurePushRuntime,
  initPush,
  isPushRegistered,
  unregisterPush,
  type PushOutcome,
} from '../notifications/push';
import { refreshHearts } from '../shopping/hearts';
import { resetLists } from '../shopping/wishlist';

const RETRY_DELAYS_MS = [1000, 4000, 15_000, 60_000];
let retryTimer: ReturnType<typeof setTimeout> | undefined;
let rightsLoadedAt = 0;

/** Until access is known, everything shows, even prices, so a failed request is soon retried. */
async function loadRights(which: 'all' | 'failed', [delay, ...laterDelays] = RETRY_DELAYS_MS) {
  clearTimeout(retryTimer);
  if (!session.get().user) return;
  const isSameUser = sameUser();
  if (which === 'all') rightsLoadedAt = Date.now();
  await Promise.all([
    (which === 'all' || accessFailed()) && loadAccess(),
    (which === 'all' || overridesFailed()) && loadOverrides(isSameUser),
  ]);
  if (!delay || !isSameUser() || !(accessFailed() || overridesFailed())) return;
  clearTimeout(retryTimer);
  retryTimer = setTimeout(() => void loadRights('failed', laterDelays), delay);
}

/** Repeats the access requests that failed, or both once they are old. */
export const refreshAccess = () => void loadRights(isStale(rightsLoadedAt) ? 'all' : 'failed');

/** Resets per-user state when the user changes; a profile update only reloads access. */
export function watchUser(): () => void {
  let userKey = identity();
  let { user } = session.get();
  const unsubscribe = session.subscribe(() => {
    const nextUser = session.get().user;
    if (nextUser === user) return;
    user = nextUser;
    const previousKey = userKey;
    userKey = identity();
    if (userKey !== previousKey) {
      resetOverrides();
      resetAccess();
      resetLists();
      // At startup, the hearts load after the configuration.
      if (!loadingState.get().restoring) void refreshHearts();
    }
    void loadRights('all');
  });
  const stopCleaning = onSession('newUser', () => {
    void cancelReminders();
    // Notifications received or tapped before the sign-in were the previous user's.
    if (canNotify()) void dismissShown().catch(() => undefined);
    takeTap();
    // The consent was the previous user's.
    void setConsent(false);
  });
  return () => {
    clearTimeout(retryTimer);
    unsubscribe();
    stopCleaning();
  };
}

/** Cancels the appointment reminders, which name the previous user's customers. */
async function cancelReminders() {
  if (!canNotify()) return;
  const reminders = await scheduledReminders().catch(() => []);
  await Promise.allSettled(reminders.map(({ id }) => cancelReminder(id)));
}

let outcome: PushOutcome | undefined;
let registration: Promise<void> = Promise.resolve();
const attempts = createLatest();

/** A refused user's token is kept, but nobody is signed in with it. */
const currentToken = () => session.get().user && getToken();

function register(hasSignedOut: boolean) {
  const isLatest = attempts.start();
  registration = registration.then(async () => {
    // Otherwise the server would go on sending the previous user's notifications. The phone may
    // have been offline at the sign-out.
    if (hasSignedOut || (!currentToken() && (await isPushRegistered()))) await unregisterPush();
    const { config, isLoaded } = configuration.get();
    if (!isLoaded || !isLatest()) return;
    outcome = await initPush(config.push ?? {}, currentToken());
  });
}

/** Once the push settings and the session have loaded, keeps the device registered for the user. */
export function watchPushRegistration(): () => void {
  let token: string | null = null;
  let enabled = false;
  let hasSignedOut = false;
  let sound = true;
  ensurePushRuntime();

  const sync = () => {
    const { config, isLoaded } = configuration.get();
    const wantsSound = config.push?.sound !== false;
    if (wantsSound !== sound) ensurePushRuntime((sound = wantsSound));
    if (loadingState.get().restoring) return;

    const last = { token, enabled };
    token = currentToken();
    enabled = isLoaded && config.push?.enabled !== false;
    if (hasSignedOut || (enabled && (token !== last.token || enabled !== last.enabled))) {
      register(hasSignedOut);
    }
    hasSignedOut = false;
  };
  sync();
  const unsubscribes = [
    configuration.subscribe(sync),
    loadingState.subscribe(sync),
    // Emitted before the session itself changes.
    onSession('end', () => void (hasSignedOut = true)),
    session.subscribe(sync),
  ];
  return () => unsubscribes.forEach((unsubscribe) => unsubscribe());
}

/** Retries a registration that failed. */
export function retryPushRegistration(): void {
  if (outcome?.reason === 'no_token' || outcome?.reason === 'not_signed_in_or_rejected') {
    register(false);
  }
}
