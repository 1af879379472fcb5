/** The ERP API. Every request but `login` carries the ERP token. */
import { ereq } from './erp/core';
import { customers } from './erp/customers';
import { get, post, put, remove } from './erp/requests';
import { stock } from './erp/stock';
import { path, type Query } from './path';
import type { Id } from './reading';

export {
  ereq,
  getErpToken,
  loadErpToken,
  newIdemKey,
  onErpAuthExpired,
  setErpToken,
} from './erp/core';
export { ensureMyPricing, getErpImpersonation, getErpUserId, getMyPricing } from './erp/user';

/**
 * Later keys win in this object, so a method written out below would replace one of the same name
 * spread from `stock` or `customers`.
 */
export const erpapi = {
  _req: ereq,
  ...stock,
  ...customers,

  // Authentication and account
  login: (company_code: string, email: string, password: string, extra: object = {}) =>
    ereq('/auth/login', {
      method: 'POST',
      auth: false,
      body: { company_code, email, password, platform: 'erp_app', ...extra },
    }),
  // `checkSession` leaves a 401 from a path under `/auth/` as it is: the token is kept and the
  // caller gets the server's own error. That holds for the account methods below too.
  me: () => get('/auth/me'),
  companies: () => get('/auth/companies'),
  // The response goes back to the caller; this method does not itself call `setErpToken`.
  switchCompany: (ccode: string) => post('/auth/switch-company', { ccode }),
  switchUserCandidates: () => get('/auth/switch-user/candidates'),
  switchUser: (target_user_id: Id) => post('/auth/switch-user', { target_user_id }),
  switchUserBack: () => post('/auth/switch-user/back', {}),
  deleteAccount: (password: string) => post('/auth/delete-account', { password }),
  erpChangePassword: (current_password: string, new_password: string) =>
    post('/auth/change-password', { current_password, new_password }),

  // App users and their access
  screensConfig: () => get('/api/erpapp/screens-config'),
  erpMyAccess: () => get('/api/erpapp/my-access'),
  erpAppUsers: () => get('/api/erpapp/app-users'),
  // The user's fields are the body itself, whereas the access and screens methods below wrap their
  // value in a named field.
  erpAppUserCreate: (user: object) => post('/api/erpapp/app-users', user),
  erpAppUserUpdateProfile: (id: Id, profile: object) =>
    put(path`/api/erpapp/app-users/${id}`, profile),
  // Not the same endpoint as the next method: `screens/catalog` here, `screen-catalog` there.
  erpScreensCatalog: () => get('/api/erpapp/screens/catalog'),
  erpScreenCatalog: () => get('/api/erpapp/screen-catalog'),
  // The three values share one type, so the compiler does not notice if a caller swaps them. The
  // order is discount, currency rate, multiplier.
  erpAppUserDiscount: (id: Id, discount_pct: Id, currency_rate: Id, gp_multiplier: Id) =>
    post(path`/api/erpapp/app-users/${id}/discount`, {
      discount_pct,
      currency_rate,
      gp_multiplier,
    }),
  erpAppUserAccess: (id: Id, access: unknown) =>
    post(path`/api/erpapp/app-users/${id}/access`, { access }),
  // Uses the path that `erpAppUserAccess` posts to, but with `remove`, so the two must change
  // together.
  erpAppUserResetAccess: (id: Id) => remove(path`/api/erpapp/app-users/${id}/access`),
  erpAppUserScreens: (id: Id) => get(path`/api/erpapp/app-users/${id}/screens`),
  erpAppUserScreensSave: (id: Id, screens: unknown) =>
    put(path`/api/erpapp/app-users/${id}/screens`, { screens }),
  erpAppUserScreensReset: (id: Id) => remove(path`/api/erpapp/app-users/${id}/screens`),

  // Reports
  erpDesignCertificates: (query?: Query) => get('/api/erpapp/design-certificates', query),

  // AI assistance
  erpChatRewrite: (text: string, tone: string) => post('/api/chat/rewrite', { text, tone }),
  // Without a currency the spread adds nothing and the three `cur_` fields are absent. With {
  // code: 'USD', symbol: '$', rate_inr: 80 } the body gains cur_code 'USD', cur_symbol '$' and
  // cur_rate 80.
  erpAi: (
    message: string,
    history: readonly unknown[] = [],
    currency?: { code: string; symbol: string; rate_inr: number } | null,
  ) =>
    post('/api/erpapp/ai', {
      message,
      history,
      ...(currency && {
        cur_code: currency.code,
        cur_symbol: currency.symbol,
        cur_rate: currency.rate_inr,
      }),
    }),
};
