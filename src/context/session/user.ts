/** Parses the user records that the servers send. */
import { joinPresent } from '@/lib/text';
import { asFlag, asId, asNumber, asRecord, asText, firstText, type Fields } from '@/net/reading';

import type { SessionUser } from './types';

const STRING_FIELDS = [
  'name',
  'display_name',
  'email',
  'phone',
  'ledger_name',
  'ledger_account',
  'ledger',
  'party_name',
  'city',
  'state',
  'address',
  'role',
] as const;

/** The person's own name, else that of their firm. */
const nameFrom = (record: Fields) =>
  firstText(record, 'name', 'full_name') ||
  joinPresent(
    ' ',
    firstText(record, 'firstname', 'first_name'),
    firstText(record, 'lastname', 'last_name'),
  ) ||
  firstText(record, 'display_name', 'customer_name', 'party_name');

/**
 * Fills `name`, `email` and `phone` from the servers' various fields, coerces what screens display,
 * and preserves the rest.
 */
export function readUser(record: Fields): SessionUser {
  const user: Record<string, unknown> = {
    ...record,
    name: nameFrom(record),
    email: firstText(record, 'email', 'email_id'),
    phone: firstText(record, 'phone_number', 'phone', 'mobile_no', 'mobile'),
  };
  for (const field of STRING_FIELDS) if (field in user) user[field] = asText(user[field]);
  if ('reward_points' in user) user.reward_points = asNumber(user.reward_points);
  if ('twofa_enabled' in user) user.twofa_enabled = asFlag(user.twofa_enabled);
  for (const field of ['id', 'customer_id']) user[field] = asId(user[field]) ?? undefined;
  return user;
}

/** The response's `customer`, else its `user`; null when it has neither. */
export function userFromResponse(response: Fields): SessionUser | null {
  const record = [response.customer, response.user].find(
    (each) => each && typeof each === 'object',
  );
  return record ? readUser(asRecord(record)) : null;
}

export const isAdministrator = (user: SessionUser | null) =>
  Number(user?.is_admin) === 1 || /^(super_)?admin$/i.test(user?.role ?? '');

/** The subset of a user that is cached for an offline start. */
export function toCachedUser(user: SessionUser): SessionUser {
  const fields = ['id', 'customer_id', 'is_admin', 'reward_points', ...STRING_FIELDS];
  return Object.fromEntries(fields.filter((f) => user[f] != null).map((f) => [f, user[f]]));
}
