/** Sign-in, devices, profile, documents and notifications. */
import { post, posts, reads } from './requests';
import type { Id } from '../reading';

/**
 * The table entries of `reads` take no argument, and those of `posts` take the whole body as one
 * object. The methods below are for calls that name their fields or need defaults.
 */
export const account = {
  ...reads({
    myDevices: '/my-devices',
    loginAlerts: '/login-alerts',
    activityLog: '/activity-log',
    dashboard: '/dashboard',
    profile: '/profile',
    educationList: '/education',
    documentsList: '/documents',
    idCard: '/id-card',
    notifications: '/notifications',
    unreadSummary: '/unread-summary',
    appUpdate: '/app-update',
  }),
  ...posts({
    updateProfile: '/update-profile',
    bankChange: '/bank-change',
    educationSave: '/education-save',
    documentUpload: '/document-upload',
  }),

  // `extra` is spread last, so an `email` or `password` in it would replace the argument.
  login: (email: string, password: string, extra: object = {}) =>
    post('/login', { email, password, ...extra }),
  /** Exchanges a storefront token for an HRM token. */
  ssoLogin: ({ cust_token, api_base }: { cust_token: string; api_base: string }) =>
    post('/sso-login', { cust_token, api_base }),
  // No email is sent here, unlike in `biometricLogin`; the user is known only from the token that
  // `hreq` attaches.
  biometricRegister: (secret: string, label: string, platform: string) =>
    post('/biometric-register', { secret, label, platform }),
  biometricLogin: (email: string, secret: string, extra: object = {}) =>
    post('/biometric-login', { email, secret, ...extra }),
  // Sends no body at all, so `hreq` has nothing to add `ccode` to.
  biometricDisable: () => post('/biometric-disable'),
  logLocation: (fields: object = {}) => post('/log-location', { ...fields }),
  // Only tells the server. The token held on the device stays until the caller clears it with
  // `setHrmToken`.
  logout: () => post('/logout'),
  deleteAccount: (password: string) => post('/delete-account', { password }),
  changePassword: (old_password: string, new_password: string) =>
    post('/change-password', { old_password, new_password }),
  deviceRegister: (device_id: Id, label: string, platform: string) =>
    post('/device-register', { device_id, label, platform }),
  deviceRevoke: (device_id: Id) => post('/device-revoke', { device_id }),

  uploadPhoto: (image: string, mime: string) => post('/upload-photo', { image, mime }),
  educationDelete: (id: Id) => post('/education-delete', { id }),
  documentDelete: (id: Id) => post('/document-delete', { id }),
  // The empty object matters: it counts as a body, so `ccode` is added when one is configured.
  notificationsReadAll: () => post('/notifications/read-all', {}),
  // Null and undefined both become an empty object, since a default parameter would let null
  // through.
  requireUpdate: (fields?: object | null) => post('/apk/require-update', fields ?? {}),
  aiChat: (message: string, history: readonly unknown[] = []) =>
    post('/ai-assistant', { message, history }),
};
