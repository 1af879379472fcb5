/** Notices when the phone has passed to somebody else. What belongs to the phone outlasts a sign-out. */
import { accountHash } from '@/diagnostics/events';
import { secretStorage } from '@/net/credentials';
import { clearDeviceStorage } from '@/platform/deviceStorage';

import { emitSession } from './events';

const LAST_USER_KEY = 'qv_last_user';

let isNew = false;
/** Whether the current user isn't the one before. */
export const isNewUser = () => isNew;

/** Keeps only a hash: nobody's name or address stays on the phone after signing out. */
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
