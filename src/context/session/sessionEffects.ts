/** What changes with the person: their access, their lists, and where the firm's notices go. */
import { getToken } from '@/net/storefront';

import { identity, session } from './session';
import { dropAccess, loadAccess } from '../access/access';
import { dropOverrides, loadOverrides } from '../access/overrides';
import { configuration } from '../config/configuration';
import {
  ensurePushRuntime,
  initPush,
  unregisterPush,
  type PushOutcome,
} from '../notifications/push';
import { dropLists, refreshWishlist } from '../shopping/wishlist';

/** What belongs to one person never stays for the next; a new record of the same one keeps it. */
export function followPerson(): () => void {
  let person = identity();
  let { user } = session.get();
  return session.subscribe(() => {
    const now = session.get().user;
    if (now === user) return;
    user = now;
    const before = person;
    person = identity();
    if (person !== before) {
      dropOverrides();
      dropAccess();
      dropLists();
      void refreshWishlist();
    }
    if (!person) return;
    const asked = person;
    void loadAccess();
    void loadOverrides(() => identity() === asked);
  });
}

let outcome: PushOutcome | undefined;
let registration: Promise<void> = Promise.resolve();

function register(isLeaving: boolean) {
  registration = registration.then(async () => {
    // Otherwise the server would go on sending the notices of whoever was here.
    if (isLeaving) await unregisterPush();
    outcome = await initPush(configuration.get().config.push ?? {}, getToken());
  });
}

/** Once the server has said what it wants of notices: registers the device for whoever is here. */
export function followPush(): () => void {
  let bearer: string | null = null;
  let enabled: boolean | undefined;
  let sound = true;
  ensurePushRuntime();

  const look = () => {
    const { config, isKnown } = configuration.get();
    if (!isKnown) return;
    const wantsSound = config.push?.sound !== false;
    if (wantsSound !== sound) ensurePushRuntime((sound = wantsSound));

    const token = getToken();
    const isEnabled = config.push?.enabled !== false;
    if (token === bearer && isEnabled === enabled) return;
    const isLeaving = bearer !== null && token === null;
    bearer = token;
    enabled = isEnabled;
    if (isEnabled || isLeaving) register(isLeaving);
  };
  look();
  const ends = [configuration.subscribe(look), session.subscribe(look)];
  return () => ends.forEach((end) => end());
}

/** For a registration that the server never got. */
export function registerAgain(): void {
  if (outcome?.reason === 'no_token' || outcome?.reason === 'not_signed_in_or_rejected') {
    register(false);
  }
}
