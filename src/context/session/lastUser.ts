/** Detects that another user has signed in on this phone, and clears the previous user's data. */
import { accountHash } from '@/diagnostics/events';
import { secretStorage } from '@/net/credentials';
import { clearDeviceStorage } from '@/platform/deviceStorage';

import { emitSession } from './events';

const LAST_USER_KEY = 'qv_last_user';

let isNew = false;
/** Whether the current user differs from the phone's previous one. */
export const isNewUser = () => isNew;

/** Stores only a hash, so that no name or email address stays on the phone after a sign-out. */
export async function rememberUser(name: string): Promise<void> {
  const user = accountHash(name);
  const last = await secretStorage.getItem(LAST_USER_KEY).catch(() => null);
  isNew = last !== null && last !== user;
  if (last === user) return;
  await secretStorage.setItem(LAST_USER_KEY, user).catch(() => undefined);
  if (!isNew) return;
  await clearDeviceStorage('user-change');
  emitSession('newUser');
}
