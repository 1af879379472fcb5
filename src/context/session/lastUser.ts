/** Notices when the phone has passed to somebody else. What belongs to the phone outlasts a sign-out. */
import { accountHash } from '@/diagnostics/events';
import { createEmitter } from '@/lib/emitter';
import { secretStorage } from '@/net/credentials';
import { clearDeviceStorage } from '@/platform/deviceStorage';

const LAST_USER_KEY = 'qv_last_user';
const handOvers = createEmitter<[]>();

/** Subscribes to sign-ins by somebody else than the last user of this phone. */
export const onHandOver = handOvers.subscribe;

let handedOver = false;
/** Whether the current user isn't the one before. */
export const wasHandedOver = () => handedOver;

/** Keeps only a hash: nobody's name or address stays on the phone after signing out. */
export async function noteSignIn(name: string): Promise<void> {
  const user = accountHash(name);
  const last = await secretStorage.getItem(LAST_USER_KEY).catch(() => null);
  handedOver = last !== null && last !== user;
  if (last === user) return;
  await secretStorage.setItem(LAST_USER_KEY, user).catch(() => undefined);
  if (!handedOver) return;
  await clearDeviceStorage('user-change');
  handOvers.emit();
}
