/*
 * Turns a verified face into a session by replaying the secrets saved at enrolment, through the
 * same login calls as the other sign-in methods.
 */
import { ERP_DEFAULT_CCODE } from '@/config';
import { actions } from '@/context/session/signIn';
import type { AuthResult } from '@/context/session/types';
import { api } from '@/net/storefront';

import { faceToken, faceUnlock, refreshFaceToken, type FaceEnrolment } from './faceStore';
import type { Namespace } from '../enrolment';
import { getLoginGeo } from '../login/loginGeo';
import { passwordLogin } from '../login/passwordLogin';
import type { RoleKey } from '../login/roles';

/**
 * Customer and onboarding share `qv`, so a face enrolled in one role also works in the other.
 */
const NAMESPACE_OF = {
  customer: 'qv',
  onboarding: 'qv',
  hrm: 'hrm',
  admin: 'erp',
  rider: 'rider',
} as const;
export const faceNamespace = (role: RoleKey): Namespace => NAMESPACE_OF[role];

async function tokenLogin(role: RoleKey, token: string): Promise<AuthResult> {
  if (role === 'admin') return actions.erpLoginWithToken(token);
  if (role !== 'hrm') return actions.loginWithToken(token);
  // Imported on demand, so the workplace code loads only for an `hrm` sign-in.
  const { workplaceLoginWithToken } = await import('../login/workplace');
  return workplaceLoginWithToken(token);
}

/** Call only once the face is verified. Tries the saved password, then the saved token. */
export async function signInEnrolled(
  { email, company }: FaceEnrolment,
  role: RoleKey,
  defaultCompany: string,
): Promise<AuthResult> {
  const ns = faceNamespace(role);
  const password = await faceUnlock(ns);
  const geo = await getLoginGeo();

  let result: AuthResult = { ok: false };
  if (password) {
    // With no enrolled company and a default of ` ab ` this gives `ab`; if both are blank, the
    // configured code applies.
    const code = (company || defaultCompany).trim() || ERP_DEFAULT_CCODE;
    result = await passwordLogin(role, { email, password, company: code }, geo);
    // A portal result ends here, without the token refresh or the login record.
    if (result.ok && result.portal) return result;
    // Stores the new token, as the saved one may have ended with the last sign-out.
    if (result.ok && result.token) await refreshFaceToken(email, result.token, ns, password);
  }
  // False after a successful password login, so the token is tried only when the password was
  // missing or refused.
  const token = !result.ok && (await faceToken(ns));
  if (token) result = await tokenLogin(role, token);

  if (result.ok) {
    // Not awaited, so recording doesn't delay the sign-in.
    if (ns === 'qv') void api.recordLogin({ ...geo, role, method: 'face' });
    return result;
  }
  const message = password
    ? 'Face login failed. Please sign in with email once — Face Login will refresh automatically.'
    : 'Face session expired after logout. Sign in with email once, then Face Login will work again.';
  return { ok: false, message };
}
