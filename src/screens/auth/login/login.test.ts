import { describe, expect, it, vi } from 'vitest';

import { hrm } from '@/net/hrm';
import type { HrmResult } from '@/net/result';

import { onOff } from '../onOff';
import { getLoginGeo } from './loginGeo';
import { rolesFor } from './roles';
import { workplaceLogin } from './workplace';
import { toE164 } from '../phone/phoneNumber';

it.each([
  ['storefront', 'admin', 1, 'customer'],
  ['reports', undefined, 1, 'admin'],
  ['all', 'admin', 5, 'admin'],
  ['all', 'nobody', 5, 'customer'],
])('a build for "%s", asked for "%s"', (mode, asked, count, first) => {
  const { roles, first: role } = rolesFor(mode, asked);
  expect([roles.length, role.key]).toEqual([count, first]);
});

it('switches stay on until they are set to nought', () => {
  expect([undefined, null, '', 'false', 'yes', 1].map(onOff)).not.toContain(false);
  expect(['0', 0, false, '  '].map(onOff)).not.toContain(true);
});

it.each([
  ['098200 11223', '+919820011223'],
  ['+39 (02) 555-1234', '+39025551234'],
])('the number %s in its international form', (typed, phone) => {
  expect(toE164(typed, '+91')).toBe(phone);
});

describe('where somebody signs in', () => {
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
  ])('%o', async (position, told) => {
    globalThis.__device.answer('position', 'current', position);
    expect(await getLoginGeo()).toEqual({ ...told, device: 'android app' });
  });
});

describe('signing in to the workplace', () => {
  const where = { latitude: '', longitude: '', accuracy: '', device: '' };
  const login = (direct: object, store: { ok: boolean; token?: string }, exchanged: object) => {
    vi.spyOn(hrm, 'login').mockResolvedValue(direct as HrmResult);
    vi.spyOn(hrm, 'ssoLogin').mockResolvedValue(exchanged as HrmResult);
    return workplaceLogin('ritu@house.example', 'brilliant', where, async () => store);
  };
  const yes = { success: true, token: 'workplace' };
  const no = { success: false, message: 'Not an employee.' };

  it.each([
    ['at its own server', yes, { ok: false }, no, { ok: true, token: 'workplace' }],
    ['through the store', no, { ok: true, token: 'store' }, yes, { ok: true, token: 'workplace' }],
    ['without an account there', no, { ok: false }, yes, { ok: false, message: no.message }],
    [
      'with one at the store only',
      no,
      { ok: true, token: 'store' },
      { success: false },
      { ok: false, message: 'No Workplace account is linked to this email.' },
    ],
  ])('%s', async (_, direct, store, exchanged, result) => {
    expect(await login(direct, store, exchanged)).toEqual(result);
  });
});
