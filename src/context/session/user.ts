/** Parses the user records that the servers send. */
import { asFlag, asId, asNumber, asRecord, asText, type Fields } from '@/net/reading';

import type { SessionUser } from './types';

const STRING_FIELDS = [
  'name',
  'full_name',
  'first_name',
  'firstname',
  'lastname',
  'display_name',
  'customer_name',
  'party_name',
  'ledger',
  'ledger_account',
  'ledger_name',
  'email',
  'email_id',
  'phone',
  'phone_number',
  'mobile',
  'mobile_no',
  'city',
  'state',
  'address',
  'role',
] as const;

/** Preserves unknown fields, and coerces the ones that screens display. */
export function readUser(record: Fields): SessionUser {
  const user: Record<string, unknown> = { ...record };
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
