/** Configuration, access rights, authentication, and the hand-off to the ERP app. */
import { CUSTOMER_APP_KEY } from '@/config';

import { get, getPublic, post, postPublic, req } from './core';
import { qs } from '../path';

/** The location and device of a sign-in; the coordinates are '' when unavailable. */
export interface LoginGeo {
  latitude: string;
  longitude: string;
  accuracy: string;
  device: string;
}

/**
 * The methods built on getPublic and postPublic send no token: they serve people who aren't signed
 * in yet, or return public data. The others rely on the token set with setToken, apart from
 * meWith, which brings its own.
 */
export const session = {
  appConfig: (app = CUSTOMER_APP_KEY) => getPublic(`/app-config${qs({ app })}`),
  appBuilds: () => getPublic('/app-builds'),
  storeConfig: () => getPublic('/config'),
  currencies: () => getPublic('/currencies'),
  myAccess: () =>
    get<
      | 'access'
      | 'gp_show'
      | 'price_show'
      | 'can_see_prices'
      | 'prices'
      | 'allowed'
      | 'disabled'
      | 'is_admin'
    >('/my-access'),
  myAppAccess: (app = CUSTOMER_APP_KEY) =>
    get<'screens' | 'features'>(`/my-app-access${qs({ app })}`),

  // `extra` is spread last, so a field in it named email or password would replace the argument.
  login: (email: string, password: string, extra: object = {}) =>
    postPublic<'token' | 'customer' | 'user'>('/auth/login', { email, password, ...extra }),
  register: (form: object) => postPublic<never>('/auth/register', form),
  // The first of two steps: resetPassword then needs the same email together with the code.
  forgot: (email: string) => postPublic<'dev_otp'>('/auth/forgot', { email }),
  resetPassword: (reset: { email: string; otp: string; password: string }) =>
    postPublic<'token'>('/auth/reset', reset),
  // Comes before phoneVerify, which sends the same phone number along with the code and can return
  // a token.
  phoneSend: (phone: string) => postPublic<'dev_otp'>('/auth/phone-send', { phone }),
  phoneVerify: (phone: string, otp: string) =>
    postPublic<'token' | 'customer' | 'user'>('/auth/phone-verify', { phone, otp }),
  firebasePhone: (id_token: string, api_key: string) =>
    postPublic<'token' | 'customer' | 'user'>('/auth/firebase-phone', { id_token, api_key }),
  me: () => get<'customer' | 'user'>('/auth/me'),
  /** Fetches the user of a token that isn't the active one yet. */
  meWith: (token: string) =>
    req('/auth/me', { extraHeaders: { Authorization: `Bearer ${token}` } }),
  loginHistory: () => get<'rows'>('/auth/login-history'),
  // The fields are all optional, so a sign-in can be recorded even when its location is unknown.
  recordLogin: (login: Partial<LoginGeo> & { role?: string; method?: 'face' | 'biometric' } = {}) =>
    post('/auth/record-login', login),
  changePassword: (current_password: string, new_password: string) =>
    post<never>('/auth/change-password', { current_password, new_password }),
  updateProfile: (form: object) => post<'customer' | 'user'>('/auth/profile', form),
  // A string is short for { password }, so 'x' sends {"password":"x"}. An object is sent as it is,
  // and without an argument the body is {}.
  deleteAccount: (proof: string | { password?: string; reason?: string } = {}) =>
    post<never>('/auth/delete-account', typeof proof === 'string' ? { password: proof } : proof),
  // Tells the server only. The stored token is cleared separately, with setToken(null), which has
  // to come afterwards because this request needs the token. A 401 here doesn't count as an
  // expired session.
  logout: () => post('/auth/logout'),

  appSwitchEligible: () => get<'erp'>('/appswitch/eligible'),
  // Obtains a ticket on the strength of the current token; appSwitchRedeem exchanges such a ticket
  // for a token.
  appSwitchToErp: () => post<'ticket'>('/appswitch/to-erp', {}),
  // Sent without a token, since the ticket itself is the proof.
  appSwitchRedeem: (ticket: string) =>
    postPublic<'token' | 'target'>('/appswitch/redeem', { ticket, device_name: 'app (switch)' }),

  pushRegister: (device: { token: string; provider: string; platform: string }) =>
    post('/push/register', device),
  // Identifies the device by its push token alone, so the caller must still have the one given to
  // pushRegister.
  pushUnregister: (token: string) => post('/push/unregister', { token }),
};
