/** The storefront API client. */
import { care } from './care';
import { catalogue } from './catalogue';
import { withStaffMethods } from './erpSwitch';
import { orders } from './orders';
import { register } from './register';
import { session } from './session';
import { showroom } from './showroom';
import { wishlists } from './wishlists';

export {
  getToken,
  loadToken,
  onSessionExpired,
  setOverrideReauthHook,
  setToken,
  setTokenOverride,
} from './core';
export { erpReady } from './erpSwitch';
export { upload } from './upload';

/**
 * If two groups define the same name, the one spread later wins. A method from here also wins over
 * a staff method, which the proxy looks up only when this object yields null or undefined.
 */
export const api = withStaffMethods({
  ...session,
  ...catalogue,
  ...wishlists,
  ...orders,
  ...care,
  ...showroom,
  ...register,
});
