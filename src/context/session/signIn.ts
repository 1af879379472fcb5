/** What people do to come in and to look after their account. A refusal is an answer, not an error. */
import { erpapi } from '@/net/erp';
import { asFlag, asRecord, asText } from '@/net/reading';
import type { ApiResult, ErpResult } from '@/net/result';
import { api } from '@/net/storefront';

import { startSession, addStoreToken, logout, verifyToken, updateUser } from './session';
import { personIn, readPerson } from './user';
import { configuration } from '../config/configuration';
import type { AccountActions, AuthResult, SessionUser } from '../types';

const TWO_FACTORS =
  'This account has two-factor authentication switched on, and the app cannot complete that step. ' +
  'Turn 2FA off for this user in the ERP admin panel, or sign in with an account that does not use it.';

const refused = (message: string): AuthResult => ({ ok: false, message });
const tokenIn = (answer: ApiResult) => (answer.success === true ? asText(answer.token) : '');

/** Signs a customer in who has just proved who they are; null when the server said no. */
async function enterCustomer(answer: ApiResult, otherwise: SessionUser) {
  const token = tokenIn(answer);
  if (!token) return null;
  const user = personIn(answer) ?? otherwise;
  await startSession('customer', token, user, true);
  return { token, user };
}

const login: AccountActions['login'] = async (email, password, extra = {}) => {
  const answer = await api.login(email, password, extra);
  const entered = await enterCustomer(answer, { email });
  return entered ? { ok: true, ...entered } : refused(asText(answer.message) || 'Login failed');
};

const loginWithToken: AccountActions['loginWithToken'] = async (token) => {
  const { person, message } = await verifyToken('customer', token);
  if (!person) {
    console.warn('[loginWithToken] /auth/me rejected the token:', message);
    const told = message && !/required|expired/i.test(message) ? `${message} — ` : '';
    return refused(`${told}Saved session expired — please sign in.`);
  }
  await startSession('customer', token, person);
  return { ok: true, user: person };
};

const erpLogin: AccountActions['erpLogin'] = async (company, email, password, extra = {}) => {
  const answer = await erpapi.login(company, email, password);
  const customerToken = asText(answer.customer_token);
  if (answer.mode === 'customer' && customerToken) {
    const user = answer.customer ? readPerson(asRecord(answer.customer)) : { email };
    await startSession('customer', customerToken, user, true);
    const message = asText(answer.message);
    return { ok: true, token: customerToken, user, portal: 'Main', customerMode: true, message };
  }
  const token = asText(answer.token);
  if (!token) return refused(whyNoStaff(answer));

  const user = answer.user ? readPerson(asRecord(answer.user)) : { email };
  await startSession('staff', token, user, true);
  const beside = tokenIn(await api.login(email, password, { ...extra, role: 'admin' }));
  if (beside) {
    await addStoreToken(token, beside);
  } else {
    console.warn(
      '[erpLogin] legacy tovrelapi session not established — Team Chat / login-history may be unavailable.',
    );
  }
  return { ok: true, token, user };
};

function whyNoStaff(answer: ErpResult): string {
  const accepted = answer.ok || answer.success;
  if (accepted && asFlag(asRecord(answer.user).twofa_enabled)) return TWO_FACTORS;
  return asText(answer.error) || asText(answer.message) || 'ERP login failed';
}

const erpLoginWithToken: AccountActions['erpLoginWithToken'] = async (token) => {
  const { person, message } = await verifyToken('staff', token);
  if (!person) return refused(message || 'Saved ERP session expired — please sign in.');
  await startSession('staff', token, person);
  return { ok: true, user: person };
};

async function switchTo(answer: ErpResult, otherwise: string): Promise<AuthResult> {
  const token = asText(answer.token);
  return token
    ? erpLoginWithToken(token)
    : refused(asText(answer.error) || asText(answer.message) || otherwise);
}

/** The outcome of a call that signs nobody in. */
const told = (answer: ApiResult, otherwise: string): AuthResult =>
  answer.success === true ? { ok: true } : refused(asText(answer.message) || otherwise);

const withMessage = (answer: ApiResult, otherwise = ''): AuthResult => ({
  ok: answer.success === true,
  message: asText(answer.message) || otherwise,
});

export const actions: AccountActions = {
  login,
  loginWithToken,
  erpLogin,
  erpLoginWithToken,
  erpSwitchUser: async (id) => switchTo(await erpapi.switchUser(id), 'Could not switch user.'),
  erpSwitchBack: async () => switchTo(await erpapi.switchUserBack(), 'Could not switch back.'),
  logout,

  register: async (details) => told(await api.register(details), 'Registration failed'),
  forgotPassword: async (email) => withMessage(await api.forgot(email)),
  phoneSendOtp: async (phone) => withMessage(await api.phoneSend(phone)),
  changePassword: async (current, next) =>
    withMessage(await api.changePassword(current, next), 'Could not change password'),

  async resetPassword(details) {
    const answer = await api.resetPassword(details);
    const token = tokenIn(answer);
    if (!token) return refused(asText(answer.message) || 'Could not reset password');
    const { person } = await verifyToken('customer', token);
    await startSession(
      'customer',
      token,
      person ?? personIn(answer) ?? { email: details.email },
      true,
    );
    return { ok: true };
  },
  async phoneVerifyOtp(phone, code) {
    const answer = await api.phoneVerify(phone, code);
    const entered = await enterCustomer(answer, { phone });
    return entered ? { ok: true } : refused(asText(answer.message) || 'Could not verify code');
  },
  async phoneFirebaseLogin(idToken) {
    const key = configuration.get().config.settings.firebase_api_key ?? '';
    const answer = await api.firebasePhone(idToken, key);
    const entered = await enterCustomer(answer, {});
    return entered
      ? { ok: true }
      : refused(asText(answer.message) || 'Could not verify your number');
  },

  async saveProfile(profile) {
    const answer = await api.updateProfile(profile);
    const user = answer.success === true ? personIn(answer) : null;
    if (!user) return refused(asText(answer.message) || 'Could not update profile');
    updateUser(user);
    return { ok: true };
  },
};
