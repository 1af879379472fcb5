/** The record of a person, as the servers send it, read once. */
import { asFlag, asId, asNumber, asRecord, asText, type Fields } from '@/net/reading';

import type { SessionUser } from '../types';

const TEXTS = [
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

/** Everything stays that the server sent; what pages show is made sure to be text. */
export function readPerson(record: Fields): SessionUser {
  const person: Record<string, unknown> = { ...record };
  for (const field of TEXTS) if (field in person) person[field] = asText(person[field]);
  if ('reward_points' in person) person.reward_points = asNumber(person.reward_points);
  if ('twofa_enabled' in person) person.twofa_enabled = asFlag(person.twofa_enabled);
  for (const field of ['id', 'customer_id']) person[field] = asId(person[field]) ?? undefined;
  return person;
}

/** The person whom an answer names: the customer before the user; null when it names nobody. */
export function personIn(answer: Fields): SessionUser | null {
  const record = [answer.customer, answer.user].find((each) => each && typeof each === 'object');
  return record ? readPerson(asRecord(record)) : null;
}

export const isAdministrator = (user: SessionUser | null) =>
  Number(user?.is_admin) === 1 || /^(super_)?admin$/i.test(user?.role ?? '');

/** The little of a person that the app needs to greet them while their server is out of reach. */
export function shortened(person: SessionUser): SessionUser {
  const fields = ['id', 'customer_id', 'is_admin', 'reward_points', ...TEXTS];
  return Object.fromEntries(fields.filter((f) => person[f] != null).map((f) => [f, person[f]]));
}
