/*
 * Offers fingerprint sign-in on the login screen and keeps its enrolment up to date. On mount it
 * checks the sensor and then reads the stored enrolment, from which the sign-in button and the
 * offer to enrol are derived. Signing in unlocks the saved token, exchanges it according to the
 * saved role, and finishes at that role's portal. After a password sign-in the same hook either
 * enrols the user or renews the stored token.
 */
import { useEffect, useState } from 'react';

import { actions } from '@/context/session/signIn';
import type { AuthResult } from '@/context/session/types';
import { setHrmToken } from '@/net/hrm/core';
import { api } from '@/net/storefront';

import {
  authenticateBiometric,
  disableBiometric,
  enrollBiometric,
  getEnrolledBiometric,
  isBiometricAvailable,
  NO_SAVED_SESSION,
  refreshBiometricToken,
  type BiometricEnrolment,
} from './biometric';
import { getLoginGeo } from '../login/loginGeo';
import type { LoginRole, RoleKey } from '../login/roles';
import type { Attempt } from '../login/useAttempt';
import { useFinishSignIn } from '../useFinishSignIn';

async function tokenLogin(role: string, token: string | null): Promise<AuthResult> {
  // Reached when the fingerprint unlocked a record that has a secret but no token.
  if (!token) return { ok: false, message: NO_SAVED_SESSION };
  if (role === 'admin') return actions.erpLoginWithToken(token);
  if (role !== 'hrm') return actions.loginWithToken(token);
  // For this role no login request is made here: the token is handed over for later HRM calls.
  await setHrmToken(token).catch(() => undefined);
  return { ok: true };
}

/** The login screen's fingerprint sign-in, and its offer to enrol. */
export function useFingerprint(roles: readonly LoginRole[], attempt: Attempt) {
  const finish = useFinishSignIn();
  // Null on a device without a usable sensor.
  const [sensor, setSensor] = useState<{ enrolment: BiometricEnrolment | null } | null>(null);
  const [optIn, setOptIn] = useState(false);

  useEffect(() => {
    void isBiometricAvailable().then(async (isAvailable) => {
      if (isAvailable) setSensor({ enrolment: await getEnrolledBiometric() });
    });
  }, []);

  // Returns the message of a failure, or nothing once `finish` has been called.
  const bioLogin = async () => {
    const saved = await authenticateBiometric();
    if (!saved.ok) return saved.error;
    const geo = await getLoginGeo();
    const result = await tokenLogin(saved.role, saved.token);
    if (!result.ok) return result.message;
    if (saved.role === 'customer') {
      // Not awaited, so recording the login doesn't delay the sign-in.
      void api.recordLogin({ ...geo, role: 'customer', method: 'biometric' });
    }
    // A saved role that this screen doesn't offer falls back to the first one offered, and an
    // empty list to 'Main'.
    const role = roles.find(({ key }) => key === saved.role) ?? roles[0];
    finish(role?.portal ?? 'Main');
  };

  return {
    enrolment: sensor?.enrolment ?? null,
    canEnrol: sensor !== null && !sensor.enrolment,
    optIn,
    setOptIn,
    signIn: () => attempt.run(bioLogin),

    async remove() {
      await disableBiometric();
      attempt.setMessage('');
      // Read again rather than set to null, because `disableBiometric` hides a failed removal.
      setSensor({ enrolment: await getEnrolledBiometric() });
    },

    /** Enrols or refreshes. The user is signed in either way, so a failure isn't reported. */
    async afterPasswordLogin(email: string, role: RoleKey, token?: string) {
      // `sensor` is also null until the first check ends. Refreshing is harmless then, as it does
      // nothing without a matching enrolment.
      if (!optIn || !sensor) return refreshBiometricToken(email, token);
      const result = await enrollBiometric({ email, name: email, role, token }).catch(() => null);
      if (result?.ok) setSensor({ enrolment: result.meta });
    },
  };
}

export type Fingerprint = ReturnType<typeof useFingerprint>;
