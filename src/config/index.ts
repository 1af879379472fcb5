/** The constants of this build, fixed when the app starts. */
import { buildExtra, packageId, pageOrigin } from '@/platform/appInfo';

import { resolveBuild, SERVER_SETTINGS, type BuildSettings, type ServerSetting } from './edition';

// On the web, a server that isn't configured defaults to the page's origin.
const servers: Partial<Record<ServerSetting, string>> = { ...buildExtra.servers };
for (const name of SERVER_SETTINGS) {
  if (/_(ROOT|ORIGIN)$/.test(name) && name !== 'ICON_FONT_ORIGIN') servers[name] ??= pageOrigin();
}

const settings: BuildSettings = { ...buildExtra, packageId, servers };
const build = resolveBuild(settings);

export const {
  APP_PACKAGE_ID,
  APP_MODE,
  APP_KEY,
  CUSTOMER_APP_KEY,
  ERP_DEFAULT_CCODE,
  API_BASE,
  ERP_BASE,
  HRM_BASE,
  API_ORIGIN,
  HRM_ORIGIN,
  ONBOARDING_BASE,
  RIDER_BASE,
} = build;

export const BUNDLED_LOGO_CODE = build.logo;
/** The company code of a build for a firm's own web site; this app has none. */
export const WEB_CCODE: string = '';
/** The company code sent with requests. */
export const COMPANY_CODE = WEB_CCODE || ERP_DEFAULT_CCODE;
/** ERP requests go directly to the ERP server, with the ERP token. */
export const ERP_VIA_EXPRESS: boolean = true;
export const IS_WEB_PREVIEW: boolean = false;
/** Whether this web build may talk to a parent page. */
export const EMBED_ENABLED = buildExtra.embed === '1';
/** Whether it runs in an iframe of the ERP site and takes its session from there. */
export const IS_EMBED = EMBED_ENABLED;
export const ALL_SECTIONS = buildExtra.allSections === '1';
/** Without the cart, quotation requests take its place. */
export const CART_ENABLED = buildExtra.cart === '1';

export const deployment = (name: ServerSetting) => servers[name] ?? '';
