import type { SessionUser } from '@/context/session/types';
import { firstText } from '@/net/reading';

export const nameOf = (user: SessionUser | null) =>
  firstText(user, 'display_name', 'name') ||
  `${firstText(user, 'firstname')} ${firstText(user, 'lastname')}`.trim();

export const emailOf = (user: SessionUser | null) => firstText(user, 'email', 'email_id');
export const phoneOf = (user: SessionUser | null) =>
  firstText(user, 'phone_number', 'phone', 'mobile_no');

/** A React key that restarts a screen when another user signs in. */
export const userKey = (user: SessionUser | null) => (user ? `user:${user.id}` : 'guest');
