/** Configuration, access rights, signing in and out, and the way over to the staff app. */
import { CUSTOMER_APP_KEY } from '@/config';

import { qs } from '../path';
import { get, getPublic, post, postPublic, req } from './core';

/** Where and on what somebody signs in; the position is '' when the phone has none. */
export interface LoginGeo {
  latitude: string;
  longitude: string;
  accuracy: string;
  device: string;
}

export const session = {
  appConfig: (app = CUSTOMER_APP_KEY) => getPublic(`/app-config${qs({ app })}`),
  appBuilds: () => getPublic('/app-builds'),
  storeConfig: () => getPublic('/config'),
  currencies: () => getPublic('/currencies'),
  myAccess: () => get('/my-access'),
  myAppAccess: (app = CUSTOMER_APP_KEY) => get(`/my-app-access${qs({ app })}`),

  login: (email: string, password: string, extra: object = {}) =>
    postPublic('/auth/login', { email, password, ...extra }),
  register: (form: object) => postPublic('/auth/register', form),
  forgot: (email: string) => postPublic('/auth/forgot', { email }),
  resetPassword: (reset: { email: string; otp: string; password: string }) =>
    postPublic('/auth/reset', reset),
  phoneSend: (phone: string) => postPublic('/auth/phone-send', { phone }),
  phoneVerify: (phone: string, otp: string) => postPublic('/auth/phone-verify', { phone, otp }),
  firebasePhone: (id_token: string, api_key: string) =>
    postPublic('/auth/firebase-phone', { id_token, api_key }),
  me: () => get('/auth/me'),
  /** The person behind a credential that isn't in force yet. */
  meWith: (credential: string) =>
    req('/auth/me', { extraHeaders: { Authorization: `Bearer ${credential}` } }),
  loginHistory: () => get('/auth/login-history'),
  recordLogin: (login: Partial<LoginGeo> & { role?: string; method?: 'face' | 'biometric' } = {}) =>
    post('/auth/record-login', login),
  changePassword: (current_password: string, new_password: string) =>
    post('/auth/change-password', { current_password, new_password }),
  updateProfile: (form: object) => post('/auth/profile', form),
  deleteAccount: (proof: string | { password?: string; reason?: string } = {}) =>
    post('/auth/delete-account', typeof proof === 'string' ? { password: proof } : proof),
  logout: () => post('/auth/logout'),

  appSwitchEligible: () => get('/appswitch/eligible'),
  appSwitchToErp: () => post('/appswitch/to-erp', {}),
  appSwitchRedeem: (ticket: string) =>
    postPublic('/appswitch/redeem', { ticket, device_name: 'app (switch)' }),

  pushRegister: (device: { token: string; provider: string; platform: string }) =>
    post('/push/register', device),
  pushUnregister: (token: string) => post('/push/unregister', { token }),
};
