/** Sign-in, switching users, and the app's users with their access. */
import { ereq } from './core';
import { get, post, put, reads, remove } from './requests';
import { path } from '../path';
import type { Id } from '../reading';

/**
 * Reads with a fixed path and no arguments need only a `name: path` entry in the table; a request
 * with an argument or a body is written out below it.
 */
export const account = {
  ...reads({
    me: '/auth/me',
    companies: '/auth/companies',
    switchUserCandidates: '/auth/switch-user/candidates',
    screensConfig: '/api/erpapp/screens-config',
    erpMyAccess: '/api/erpapp/my-access',
    erpAppUsers: '/api/erpapp/app-users',
    erpScreensCatalog: '/api/erpapp/screens/catalog',
    erpScreenCatalog: '/api/erpapp/screen-catalog',
  }),

  // With `auth: false` no token is sent, so `ereq` skips the session check and a refused sign-in
  // leaves a stored token alone. `extra` is spread last and can override any field before it,
  // `platform` included.
  login: (company_code: string, email: string, password: string, extra: object = {}) =>
    ereq('/auth/login', {
      method: 'POST',
      auth: false,
      body: { company_code, email, password, platform: 'erp_app', ...extra },
    }),
  switchCompany: (ccode: string) => post('/auth/switch-company', { ccode }),
  switchUser: (target_user_id: Id) => post('/auth/switch-user', { target_user_id }),
  switchUserBack: () => post('/auth/switch-user/back', {}),
  // A 401 here does not end the session, because `checkSession` passes over paths under `/auth/`.
  deleteAccount: (password: string) => post('/auth/delete-account', { password }),
  erpChangePassword: (current_password: string, new_password: string) =>
    post('/auth/change-password', { current_password, new_password }),

  erpAppUserCreate: (user: object) => post('/api/erpapp/app-users', user),
  erpAppUserUpdateProfile: (id: Id, profile: object) =>
    put(path`/api/erpapp/app-users/${id}`, profile),
  // All three values travel in one request, under the names of the parameters.
  erpAppUserDiscount: (id: Id, discount_pct: Id, currency_rate: Id, gp_multiplier: Id) =>
    post(path`/api/erpapp/app-users/${id}/discount`, {
      discount_pct,
      currency_rate,
      gp_multiplier,
    }),
  erpAppUserAccess: (id: Id, access: unknown) =>
    post(path`/api/erpapp/app-users/${id}/access`, { access }),
  erpAppUserResetAccess: (id: Id) => remove(path`/api/erpapp/app-users/${id}/access`),
  erpAppUserScreens: (id: Id) => get(path`/api/erpapp/app-users/${id}/screens`),
  // Saving replaces through `put`, while access is saved with `post`; both have a `remove` on the
  // same path as their reset.
  erpAppUserScreensSave: (id: Id, screens: unknown) =>
    put(path`/api/erpapp/app-users/${id}/screens`, { screens }),
  erpAppUserScreensReset: (id: Id) => remove(path`/api/erpapp/app-users/${id}/screens`),
};
