/*
 * Feeds records with each server's own field names through `readUser`, then through `toCachedUser`
 * and `readUser` again, and expects the same fields both times.
 */
import { expect, it } from 'vitest';

import type { Fields } from '@/net/reading';

import { readUser, toCachedUser } from './user';

it.each<[Fields, Fields]>([
  [
    { name: '', full_name: 'Anaya Mehta', email_id: 'a@mehta.example', mobile: 9820011223 },
    { name: 'Anaya Mehta', email: 'a@mehta.example', phone: '9820011223' },
  ],
  [
    { firstname: 'Anaya', customer_name: 'Mehta & Co.', phone: '', mobile_no: '+91 98200' },
    { name: 'Anaya', phone: '+91 98200' },
  ],
  [
    { name: 'Anaya', display_name: 'Ms Mehta', phone: '1', phone_number: '2' },
    { name: 'Anaya', display_name: 'Ms Mehta', phone: '2' },
  ],
])("reads each server's fields, also from the cache, case %#", (record, expected) => {
  const user = readUser(record);
  expect(user).toMatchObject(expected);
  // The cache drops `full_name` and `mobile_no`, so their values must already sit in `name` and
  // `phone`.
  expect(readUser(toCachedUser(user))).toMatchObject(expected);
});
