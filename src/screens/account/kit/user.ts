import type { SessionUser } from '@/context/session/types';

export const nameOf = (user: SessionUser | null) => user?.display_name || user?.name || '';

/** A React key that restarts a screen when another user signs in. */
export const userKey = (user: SessionUser | null) => (user ? `user:${user.id}` : 'guest');
