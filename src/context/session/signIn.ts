/** Sign-in and account actions. A failure resolves with `ok: false` instead of throwing. */
import { erpapi } from '@/net/erp';
import { asFlag, asRecord, asText } from '@/net/reading';
import type { ApiResult, ErpResult } from '@/net/result';
import { api } from '@/net/storefront';
import { SESSION_CHANGED } from '@/net/storefront/core';

import { sameUser, startSession, addStoreToken, logout, verifyToken, updateUser } from './session';
import type { AccountActions, AuthResult, SessionUser } from './types';
import { userFromResponse, readUser } from './user';
import { configuration } from '../config/configuration';

const TWO_FACTOR_MESSAGE =
  'This account has two-factor authentication switched on, and the app cannot complete that step. ' +
  'Turn 2FA off for this user in the ERP admin panel, or sign in with an account that does not use it.';

const failure = (message: string): AuthResult => ({ ok: false, message });
/**
 * The response's own message wins and `fallback` covers an empty one; `_unanswered` passes through
 * unchanged for the caller.
 */
const failureOf = (response: ApiResult, fallback: string): AuthResult => ({
  ...failure(asText(response.message) || fallback),
  _unanswered: response._unanswered,
});
/** For when another sign-in or a sign-out came while the token was being checked. */
const SUPERSEDED = failure('Session changed. Please reload.');

/**
 * The latest password or phone sign-in request, compared by promise identity. Sign-ins with a
 * ready-made token don't register here; they compare users through `sameUser` instead.
 */
let newest: Promise<unknown> | undefined;

/** Fails a sign-in that a newer one has replaced. */
async function unlessOvertaken<Response>(signIn: Promise<Response>) {
  // Must be set before the await. If A starts and then B, `newest` holds B's promise whichever
  // answers first, so A gets `SESSION_CHANGED` and B its own response.
  newest = signIn;
  const response = await signIn;
  return newest === signIn ? response : SESSION_CHANGED;
}

/**
 * An empty string stands for "no token". A token in a response whose `success` isn't exactly
 * `true` is ignored.
 */
const tokenFromResponse = (response: ApiResult) =>
  response.success === true ? asText(response.token) : '';

/** Starts a customer session from a sign-in response; null when the sign-in failed. */
async function startCustomerSession(response: ApiResult, fallback: SessionUser) {
  const token = tokenFromResponse(response);
  if (!token) return null;
  // The fallback holds just what the user typed, if anything. Without an id, `startSession` leaves
  // the session unverified, so the next `revalidateSession` asks the server for the full user.
  const user = userFromResponse(response) ?? fallback;
  // Exclusive, because the credentials may be somebody else's: a leftover staff token is cleared
  // even when the same user signs in again.
  await startSession('customer', token, user, true);
  return { token, user };
}

const login: AccountActions['login'] = async (email, password, extra = {}) => {
  const response = await unlessOvertaken(api.login(email, password, extra));
  const signedIn = await startCustomerSession(response, { email });
  return signedIn ? { ok: true, ...signedIn } : failureOf(response, 'Login failed');
};

const loginWithToken: AccountActions['loginWithToken'] = async (token, exclusive) => {
  // Taken before the request, so that a slow check can't replace a user who signed in or out
  // meanwhile.
  const isSameUser = sameUser();
  const { user, message } = await verifyToken('customer', token);
  if (!isSameUser()) return SUPERSEDED;
  if (!user) {
    console.warn('[loginWithToken] /auth/me rejected the token:', message);
    // Avoids saying the same thing twice: "Token expired" is dropped, while "Account blocked"
    // gives "Account blocked — Saved session expired — please sign in."
    const prefix = message && !/required|expired/i.test(message) ? `${message} — ` : '';
    return failure(`${prefix}Saved session expired — please sign in.`);
  }
  await startSession('customer', token, user, exclusive);
  return { ok: true, user };
};

const erpLogin: AccountActions['erpLogin'] = async (company, email, password, extra = {}) => {
  const response = await unlessOvertaken(erpapi.login(company, email, password));
  const customerToken = asText(response.customer_token);
  // The ERP server can also answer with a customer's token. That starts a customer session and
  // skips the staff steps below; without both the mode and the token, the response is handled as a
  // staff sign-in.
  if (response.mode === 'customer' && customerToken) {
    const user = response.customer ? readUser(asRecord(response.customer)) : { email };
    await startSession('customer', customerToken, user, true);
    const message = asText(response.message);
    return { ok: true, token: customerToken, user, portal: 'Main', customerMode: true, message };
  }
  const token = asText(response.token);
  if (!token) return failure(erpLoginError(response));

  const user = response.user ? readUser(asRecord(response.user)) : { email };
  // Must come before the storefront sign-in: an exclusive start clears the customer token, so one
  // stored earlier would be lost.
  await startSession('staff', token, user, true);
  const storeToken = tokenFromResponse(
    await api.login(email, password, { ...extra, role: 'admin' }),
  );
  if (storeToken) {
    // Passing the ERP token lets `addStoreToken` ignore this storefront token if the staff session
    // was replaced during the request.
    await addStoreToken(token, storeToken);
  } else {
    console.warn(
      '[erpLogin] legacy tovrelapi session not established — Team Chat / login-history may be unavailable.',
    );
  }
  return { ok: true, token, user };
};

/**
 * Called when no token came. An accepted sign-in whose user has `twofa_enabled` set gets the
 * two-factor message; otherwise the server's `error` comes before its `message`.
 */
function erpLoginError(response: ErpResult): string {
  const accepted = response.ok || response.success;
  if (accepted && asFlag(asRecord(response.user).twofa_enabled)) return TWO_FACTOR_MESSAGE;
  return asText(response.error) || asText(response.message) || 'ERP login failed';
}

const erpLoginWithToken: AccountActions['erpLoginWithToken'] = async (token, exclusive) => {
  const isSameUser = sameUser();
  const { user, message } = await verifyToken('staff', token);
  if (!isSameUser()) return SUPERSEDED;
  // The staff check supplies a message only when the server denies the user access to the
  // platform; other failures show the fallback.
  if (!user) return failure(message || 'Saved ERP session expired — please sign in.');
  await startSession('staff', token, user, exclusive);
  return { ok: true, user };
};

/**
 * Checks the new token like any saved one. `exclusive` is left out, so while somebody is signed in
 * their storefront token survives the switch.
 */
async function switchTo(response: ErpResult, fallback: string): Promise<AuthResult> {
  const token = asText(response.token);
  return token
    ? erpLoginWithToken(token)
    : failure(asText(response.error) || asText(response.message) || fallback);
}

/** For calls that don't start a session. */
const toAuthResult = (response: ApiResult, fallback: string): AuthResult =>
  response.success === true ? { ok: true } : failureOf(response, fallback);

/**
 * Unlike `toAuthResult`, keeps the server's message on success too, for calls whose answer is
 * worth showing.
 */
const withMessage = (response: ApiResult, fallback = ''): AuthResult => ({
  ok: response.success === true,
  message: asText(response.message) || fallback,
  _unanswered: response._unanswered,
});

export const actions: AccountActions = {
  login,
  loginWithToken,
  erpLogin,
  erpLoginWithToken,
  erpSwitchUser: async (id) => switchTo(await erpapi.switchUser(id), 'Could not switch user.'),
  erpSwitchBack: async () => switchTo(await erpapi.switchUserBack(), 'Could not switch back.'),
  logout,

  register: async (details) => toAuthResult(await api.register(details), 'Registration failed'),
  forgotPassword: async (email) => withMessage(await api.forgot(email)),
  phoneSendOtp: async (phone) => withMessage(await api.phoneSend(phone)),
  changePassword: async (current, next) =>
    withMessage(await api.changePassword(current, next), 'Could not change password'),

  // A successful reset also signs the user in, so a response without a token counts as a failure.
  // The profile comes from the token check, else from the reset response, else it is the email
  // address alone.
  async resetPassword(details) {
    const response = await api.resetPassword(details);
    const token = tokenFromResponse(response);
    if (!token) return failureOf(response, 'Could not reset password');
    const { user } = await verifyToken('customer', token);
    await startSession(
      'customer',
      token,
      user ?? userFromResponse(response) ?? { email: details.email },
      true,
    );
    return { ok: true };
  },
  async phoneVerifyOtp(phone, code) {
    const response = await unlessOvertaken(api.phoneVerify(phone, code));
    const signedIn = await startCustomerSession(response, { phone });
    return signedIn ? { ok: true } : failureOf(response, 'Could not verify code');
  },
  async phoneFirebaseLogin(idToken) {
    const key = configuration.get().config.settings.firebase_api_key ?? '';
    const response = await unlessOvertaken(api.firebasePhone(idToken, key));
    // Nothing typed can serve as a fallback here, so a response without a readable user starts the
    // session with an empty one.
    const signedIn = await startCustomerSession(response, {});
    return signedIn ? { ok: true } : failureOf(response, 'Could not verify your number');
  },

  async saveProfile(profile) {
    const response = await api.updateProfile(profile);
    const user = response.success === true ? userFromResponse(response) : null;
    if (!user) return failureOf(response, 'Could not update profile');
    // Replaces the whole user object. A profile refresh already under way sees the new object and
    // discards its older answer.
    updateUser(user);
    return { ok: true };
  },
};
