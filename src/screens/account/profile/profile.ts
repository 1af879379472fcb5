import type { SessionUser } from '@/context/session/types';
import { userFromResponse } from '@/context/session/user';
import { withEdits } from '@/lib/edits';
import { api } from '@/net/storefront';
import { unwrap } from '@/ui/data/unwrap';

import { nameOf } from '../kit/user';

export const profileOf = (user: SessionUser | null) => ({
  name: nameOf(user),
  phone: user?.phone ?? '',
  city: user?.city ?? '',
  state: user?.state ?? '',
  address: user?.address ?? '',
});
export type Profile = ReturnType<typeof profileOf>;

/** The server's latest profile with the edits applied; all texts are trimmed. */
export async function latestWith(edited: Profile, shown: Profile): Promise<Profile> {
  const user = await unwrap(api.me(), userFromResponse);
  const whole = withEdits(user ? profileOf(user) : shown, shown, edited);
  return Object.fromEntries(
    Object.entries(whole).map(([key, text]) => [key, text.trim()]),
  ) as Profile;
}

/** The message of the first rule that fails, or '' when both values are valid. */
export function profileValidation(name: string, mobile: string): string {
  if (!name.trim()) return 'Name cannot be empty.';
  if (name.trim().length > 150) return 'Name must be 150 characters or fewer.';
  const digits = mobile.replace(/\D/g, '').length;
  const isPhone = /^[\d+\s().-]+$/.test(mobile) && digits >= 6 && digits <= 15;
  return !mobile.trim() || isPhone ? '' : 'Enter a valid mobile number with 6 to 15 digits.';
}
