/*
 * Runs the fingerprint and face stores against a simulated device whose answers each test sets
 * through `__device`. The tests cover failed prompts, failed enrolment, refreshing of secrets and
 * removal by person.
 */
import { beforeEach, expect, test } from 'vitest';

import { resetDevice, storedValues } from '@/platform/device';

import {
  disableFace,
  enrollFace,
  faceToken,
  faceUnlock,
  getEnrolledFace,
  refreshFaceToken,
} from './face/faceStore';
import {
  authenticateBiometric,
  disableBiometric,
  enrollBiometric,
  getEnrolledBiometric,
  refreshBiometricToken,
} from './fingerprint/biometric';
import { removeEnrolments } from './removeEnrolments';

const email = 'anaya@mehta.example';

beforeEach(async () => {
  // Clears the default `qv` face and the `erp` one, the two namespaces these tests enrol in.
  await Promise.all([disableBiometric(), disableFace(), disableFace('erp')]);
  resetDevice();
  __device.answer('fingerprint', 'available', true);
});

// A plain refusal gets a general text, while an error from the device is passed on in its own
// words.
test.each([
  [false, 'Fingerprint not recognised'],
  [{ error: 'Too many attempts.' }, 'Too many attempts.'],
])('a prompt that ends with %j releases nothing', async (reply, error) => {
  await enrollBiometric({ email, token: 'first' });
  __device.answer('fingerprint', 'prompt', reply);
  expect(await authenticateBiometric()).toEqual({ ok: false, error });
});

test.each([
  ['fingerprint', 'prompt', 'failed'],
  ['random', 'bytes', 'Secure sign-in setup unavailable. Please rebuild the app.'],
])('nothing is enrolled when the %s service fails', async (service, action, error) => {
  // Each row breaks one service, and the error must leave no half-made enrolment behind.
  __device.answer(service, action, { error: 'failed' });
  expect(await enrollBiometric({ email, token: 'first' })).toEqual({ ok: false, error });
  expect(await getEnrolledBiometric()).toBeNull();
});

test('only the enrolled person’s sign-in refreshes the secrets, which stay out of the plain store', async () => {
  await enrollBiometric({ email, token: 'first' });
  await enrollFace({ email, token: 'first', password: 'password-1' });
  // The upper-case address must still match. The stranger comes last, so a wrong refresh would
  // leave `third` behind and fail the checks below.
  for (const [who, token] of [
    [email.toUpperCase(), 'second'],
    ['thomas@berg.example', 'third'],
  ] as const) {
    await refreshBiometricToken(who, token);
    await refreshFaceToken(who, token, 'qv', `${token}-password`);
  }
  expect(await authenticateBiometric()).toMatchObject({
    token: 'second',
    secret: expect.stringMatching(/^[\w-]{43}$/),
  });
  expect([await faceToken(), await faceUnlock()]).toEqual(['second', 'second-password']);
  // Secrets are kept per namespace, so the shop's password must not show up under `erp`.
  expect(await faceUnlock('erp')).toBeNull();
  // Joins all plain values into one text to search, which also catches `password-1` from the
  // enrolment.
  expect([...storedValues.values()].join()).not.toMatch(/second|password/);
});

test('removing a user’s enrolments finds them by e-mail or mobile number and leaves other people’s', async () => {
  // Differs from the number used for removal in its space and its `+91` prefix, and must match all
  // the same.
  await enrollBiometric({ email: '98200 11223', token: 'first' });
  await enrollFace({ email: 'Anaya@mehta.example', password: 'secret' });
  await enrollFace({ email: 'vikram@house.example', ns: 'erp' });
  await removeEnrolments({ email, phone: '+919820011223' });
  expect([await getEnrolledBiometric(), await getEnrolledFace(), await faceUnlock()]).toEqual([
    null,
    null,
    null,
  ]);
  // Survives because it belongs to another person.
  expect(await getEnrolledFace('erp')).not.toBeNull();
});
