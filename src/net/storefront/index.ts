/** The storefront API client. */
import { care } from './care';
import { catalogue } from './catalogue';
import { orders } from './orders';
import { register } from './register';
import { session } from './session';
import { showroom } from './showroom';
import { staff } from './staff';

export {
  getToken,
  loadToken,
  onSessionExpired,
  setOverrideReauthHook,
  setToken,
  setTokenOverride,
} from './core';
export type { LoginGeo } from './session';
export { erpReady } from './staff';
export { upload } from './upload';

export const api = {
  ...session,
  ...catalogue,
  ...orders,
  ...care,
  ...showroom,
  ...register,
  ...staff,
};
