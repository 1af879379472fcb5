/** Side effects of a user change: access, wishlists and push registration. */
import { getToken } from '@/net/storefront';

import { identity, session } from './session';
import { resetAccess, loadAccess } from '../access/access';
import { resetOverrides, loadOverrides } from '../access/overrides';
import { configuration } from '../config/configuration';
import {
  ensurePushRuntime,
  initPush,
  unregisterPush,
  type PushOutcome,
} from '../notifications/push';
import { resetLists, refreshWishlist } from '../shopping/wishlist';

/** Resets per-user state when the user changes; a profile update only reloads access. */
export function watchUser(): () => void {
  let userKey = identity();
  let { user } = session.get();
  return session.subscribe(() => {
    const nextUser = session.get().user;
    if (nextUser === user) return;
    user = nextUser;
    const previousKey = userKey;
    userKey = identity();
    if (userKey !== previousKey) {
      resetOverrides();
      resetAccess();
      resetLists();
      void refreshWishlist();
    }
    if (!userKey) return;
    const requestedKey = userKey;
    void loadAccess();
    void loadOverrides(() => identity() === requestedKey);
  });
}

let outcome: PushOutcome | undefined;
let registration: Promise<void> = Promise.resolve();

function register(isSigningOut: boolean) {
  registration = registration.then(async () => {
    // Otherwise the server would go on sending the previous user's notifications.
    if (isSigningOut) await unregisterPush();
    outcome = await initPush(configuration.get().config.push ?? {}, getToken());
  });
}

/** Once the push settings have loaded, keeps the device registered for the current user. */
export function watchPushRegistration(): () => void {
  let bearer: string | null = null;
  let enabled: boolean | undefined;
  let sound = true;
  ensurePushRuntime();

  const sync = () => {
    const { config, isLoaded } = configuration.get();
    if (!isLoaded) return;
    const wantsSound = config.push?.sound !== false;
    if (wantsSound !== sound) ensurePushRuntime((sound = wantsSound));

    const token = getToken();
    const isEnabled = config.push?.enabled !== false;
    if (token === bearer && isEnabled === enabled) return;
    const isSigningOut = bearer !== null && token === null;
    bearer = token;
    enabled = isEnabled;
    if (isEnabled || isSigningOut) register(isSigningOut);
  };
  sync();
  const unsubscribes = [configuration.subscribe(sync), session.subscribe(sync)];
  return () => unsubscribes.forEach((unsubscribe) => unsubscribe());
}

/** Retries a registration that failed. */
export function retryPushRegistration(): void {
  if (outcome?.reason === 'no_token' || outcome?.reason === 'not_signed_in_or_rejected') {
    register(false);
  }
}
