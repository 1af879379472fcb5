import { asRecord, firstText } from '@/net/reading';

/** Empty without a user or a name. */
export const firstNameOf = (user: unknown) =>
  firstText(asRecord(user), 'name', 'first_name', 'full_name').split(/\s+/)[0] ?? '';
