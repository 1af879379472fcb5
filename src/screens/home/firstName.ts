import type { SessionUser } from '@/context/session/types';

/** Empty without a user or a name. */
export const firstNameOf = (user: SessionUser | null) => user?.name?.split(/\s+/)[0] ?? '';
