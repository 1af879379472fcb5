/*
 * Checks the plain functions behind the login page without rendering it: the roles on offer, the
 * reading of switches, phone numbers, the position sent with a sign-in, and the order of steps in
 * a workplace sign-in. Spies stand in for the network calls and a fake device answers for the
 * position.
 */
import { describe, expect, it, vi } from 'vitest';

import { onOff } from '@/lib/onOff';
import { hrm } from '@/net/hrm';
import type { HrmResult } from '@/net/result';

import { getLoginGeo } from './loginGeo';
import { rolesFor } from './roles';
import { workplaceLogin } from './workplace';
import { toE164 } from '../phone/phoneNumber';

// The last two values are the number of roles and the key of the selected one. A storefront build
// has no admin role, so the request for it yields customer; in mode "all" the unknown "nobody"
// also ends at the first role.
it.each([
  ['storefront', 'admin', 1, 'customer'],
  ['reports', undefined, 1, 'admin'],
  ['all', 'admin', 5, 'admin'],
  ['all', 'nobody', 5, 'customer'],
])('roles in mode "%s" with requested role "%s"', (mode, requestedRole, count, first) => {
  const { roles, first: role } = rolesFor(mode, requestedRole);
  expect([roles.length, role.key]).toEqual([count, first]);
});

it('treats a setting as on unless it is zero', () => {
  // Words such as "false" become NaN, which differs from 0, so they count as on.
  expect([undefined, null, '', 'false', 'accepted', 1].map(onOff)).not.toContain(false);
  // Number turns blanks into 0, so they switch a setting off although an empty string leaves it
  // on.
  expect(['0', 0, false, '  '].map(onOff)).not.toContain(true);
});

// A local number loses its leading 0 before +91 is added, but one typed with a plus keeps its own
// country code and the 0 after it.
it.each([
  ['098200 11223', '+919820011223'],
  ['+39 (02) 555-1234', '+39025551234'],
])('converts %s to E.164', (typed, phone) => {
  expect(toE164(typed, '+91')).toBe(phone);
});

// A coordinate of 0 must come out as "0" and not as empty, which a plain truth test would get
// wrong. Accuracy is rounded, so 12.5 gives "13".
describe('getLoginGeo', () => {
  it.each([
    [
      { latitude: -33.5, longitude: 151, accuracy: 12.5 },
      { latitude: '-33.5', longitude: '151', accuracy: '13' },
    ],
    [
      { latitude: 0, longitude: 0, accuracy: null },
      { latitude: '0', longitude: '0', accuracy: '' },
    ],
    [{ error: 'refused' }, { latitude: '', longitude: '', accuracy: '' }],
  ])('%o', async (position, expected) => {
    globalThis.__device.answer('position', 'current', position);
    expect(await getLoginGeo()).toEqual({ ...expected, device: 'android app' });
  });
});

describe('workplaceLogin', () => {
  const geo = { latitude: '', longitude: '', accuracy: '', device: '' };
  const login = (direct: object, store: { ok: boolean; token?: string }, exchanged: object) => {
    vi.spyOn(hrm, 'login').mockResolvedValue(direct as HrmResult);
    vi.spyOn(hrm, 'ssoLogin').mockResolvedValue(exchanged as HrmResult);
    return workplaceLogin('ritu@house.example', 'brilliant', geo, async () => store);
  };
  const accepted = { success: true, token: 'workplace' };
  // This message is the one shown when the store sign-in fails too. Once there is a store token,
  // the answer to the exchange decides the text.
  const rejected = { success: false, message: 'Not an employee.' };

  it.each([
    ['directly', accepted, { ok: false }, rejected, { ok: true, token: 'workplace' }],
    [
      'through the store',
      rejected,
      { ok: true, token: 'store' },
      accepted,
      { ok: true, token: 'workplace' },
    ],
    [
      'without a store account',
      rejected,
      { ok: false },
      accepted,
      { ok: false, message: rejected.message },
    ],
    [
      'with a store account only',
      rejected,
      { ok: true, token: 'store' },
      { success: false },
      { ok: false, message: 'No Workplace account is linked to this email.' },
    ],
  ])('%s', async (_, direct, store, exchanged, result) => {
    expect(await login(direct, store, exchanged)).toEqual(result);
  });
});
