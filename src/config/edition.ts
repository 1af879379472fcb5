/**
 * Resolves a build's package id, keys and server URLs. Pure, so that `app.config.ts` can validate
 * an edition with the rules that the app uses at runtime.
 */

/** The servers of every edition, as deployment settings. */
export const SERVER_SETTINGS = [
  'VELMORA_SERVER_ROOT',
  'QUENZA_SERVER_ROOT',
  'HALCYRA_SERVER_ROOT',
  'FALLBACK_SERVER_ROOT',
  'ONBOARDING_SERVER_ROOT',
  'VELMORA_SITE_ORIGIN',
  'QUENZA_SITE_ORIGIN',
  'HALCYRA_SITE_ORIGIN',
  'QUENZA_ERP_ALT_HOST',
  'ICON_FONT_ORIGIN',
] as const;
export type ServerSetting = (typeof SERVER_SETTINGS)[number];

/**
 * Raw values as configured. Each may be missing, and the functions below do their own trimming and
 * case folding.
 */
export interface BuildSettings {
  packageId?: string;
  apiBase?: string;
  appKey?: string;
  erpCcode?: string;
  appMode?: string;
  servers?: Partial<Record<ServerSetting, string>>;
}

/**
 * What the rest of the app reads. The *_BASE values carry a path where the service has one, while
 * the *_ORIGIN values stop after the host.
 */
interface BuildConstants {
  APP_PACKAGE_ID: string;
  APP_MODE: string;
  APP_KEY: string;
  CUSTOMER_APP_KEY: string;
  ERP_DEFAULT_CCODE: string;
  API_BASE: string;
  ERP_BASE: string;
  HRM_BASE: string;
  API_ORIGIN: string;
  HRM_ORIGIN: string;
  ONBOARDING_BASE: string;
  RIDER_BASE: string;
  /** The company whose logo is bundled, if it has one. */
  logo: string | null;
}

/**
 * Package ids and app keys share these lists and are matched whole, not by substring. An id
 * belongs under one company only, since companyOf returns the first list that contains it.
 */
const CCODE_BY_APP_ID: Record<string, readonly string[]> = {
  VELMORA: [
    'com.wyv.customer',
    'qv-customer',
    'com.wyv.hrms',
    'velmora-hrms',
    'com.velmora.erp',
    'velmora-erp',
    'qv-reports',
    'com.velmoragems.erp',
    'com.velmoragems.reports',
    'velmora-reports',
    'com.orvanta.velmoracustomer',
    'com.orvanta.velmorahrms',
    'com.orvanta.velmoraerp',
    'com.orvanta.velmorareports',
  ],
  QZ: [
    'com.quenza.customer',
    'quenza-customer',
    'com.quenza.erp',
    'quenza-erp',
    'com.quenza.hrms',
    'quenza-hrms',
    'com.quenzastones.app',
    'com.quenzastones.erp',
    'com.quenzastones.hrms',
    'com.quenzastones.reports',
    'quenza-reports',
    'com.orvanta.quenzacustomer',
    'com.orvanta.quenzahrms',
    'com.orvanta.quenzaerp',
    'com.orvanta.quenzareports',
  ],
  HALCYRA: ['com.halcyra.customer', 'halcyra-customer', 'com.halcyra.erp', 'halcyra-erp'],
  HLC: ['com.orvanta.halcyracustomer'],
};

/** The company of a known package id or app key. */
export const companyOf = (appId: string) =>
  Object.keys(CCODE_BY_APP_ID).find((code) => CCODE_BY_APP_ID[code]?.includes(appId));

export const originOf = (url: string) => /^https?:\/\/[^/]*/i.exec(url)?.[0] ?? '';

/** Whether this is a development server, where one origin serves everything. */
export const isLocalOrigin = (origin: string) =>
  /\/\/(localhost|127\.0\.0\.1|192\.168\.|10\.)/.test(origin);

/** 'portal' is the business portal and shared links; 'media' is images and the try-on page. */
export type SiteUse = 'portal' | 'media';

/** The deployment setting that holds a build's public web site. */
export function siteSetting(
  use: SiteUse,
  build: { company: string; apiOrigin: string; hasHalcyraSite: boolean },
): ServerSetting {
  const company = build.company.toUpperCase();
  // Without a Halcyra site of its own, the company falls through to the last line, where the API
  // server decides.
  if (/^(HALCYRA|HLC)$/.test(company) && build.hasHalcyraSite) return 'HALCYRA_SITE_ORIGIN';
  // A prefix test, so longer codes that begin with QZ share the Quenza site.
  if (company.startsWith('QZ')) return 'QUENZA_SITE_ORIGIN';
  // The portal's site depends on the company, that of images on the server that lists them.
  if (company === 'VELMORA' && use === 'portal') return 'VELMORA_SITE_ORIGIN';
  return /quenza/i.test(build.apiOrigin) ? 'QUENZA_SITE_ORIGIN' : 'VELMORA_SITE_ORIGIN';
}

/**
 * Derives every constant from the raw settings. Key, code and mode are trimmed first, and a blank
 * one counts as missing. An explicit company code beats the one looked up from the package id or
 * key.
 */
export function resolveBuild(settings: BuildSettings): BuildConstants {
  const packageId = settings.packageId ?? '';
  const key = (settings.appKey ?? '').trim();
  const code = (settings.erpCcode ?? '').trim().toUpperCase();
  const mode = (settings.appMode ?? '').trim().toLowerCase();
  const servers = settings.servers ?? {};

  const APP_MODE = mode || 'storefront';
  // The mode is already lower case here, which defaultKey relies on for its comparisons.
  const APP_KEY = key || defaultKey(APP_MODE, /quenza/i.test(packageId));
  const roots = resolveWhiteLabelCloud(settings);

  // An ERP build keeps its own APP_KEY but gets a matching customer key: 'halcyra-erp' becomes
  // 'halcyra-customer', whereas 'velmora-erp' needs its own case because its customer key is
  // 'qv-customer'. Keys without the -erp ending stay as they are.
  return {
    APP_PACKAGE_ID: packageId,
    APP_MODE,
    APP_KEY,
    CUSTOMER_APP_KEY:
      APP_KEY === 'velmora-erp' ? 'qv-customer' : APP_KEY.replace(/-erp$/, '-customer'),
    ERP_DEFAULT_CCODE: code || companyCode(packageId, settings.appKey || 'qv-customer'),
    ...roots,
    API_ORIGIN: originOf(roots.API_BASE),
    HRM_ORIGIN: originOf(roots.HRM_BASE),
    ONBOARDING_BASE: servers.ONBOARDING_SERVER_ROOT ?? '',
    RIDER_BASE: `${servers.ONBOARDING_SERVER_ROOT ?? ''}/api/public/rider`,
    logo: bundledLogo(code, `${packageId} ${key} ${code}`.toLowerCase()),
  };
}

/**
 * The package id is tried before the key, and each first as written, then in lower case. Unknown
 * ids end at VELMORA, so the result is never empty.
 */
const companyCode = (packageId: string, key: string) =>
  companyOf(packageId) ??
  companyOf(packageId.toLowerCase()) ??
  companyOf(key) ??
  companyOf(key.toLowerCase()) ??
  'VELMORA';

/**
 * Used only when no key is configured. A mode not named here gets a customer key.
 */
function defaultKey(mode: string, quenza: boolean) {
  if (mode === 'hrms') return quenza ? 'quenza-hrms' : 'velmora-hrms';
  if (mode === 'reports') return quenza ? 'quenza-erp' : 'qv-customer';
  if (mode === 'rider') return 'zk-rider';
  return quenza ? 'quenza-customer' : 'qv-customer';
}

/** The deployment setting that holds this build's server; null when `apiBase` overrides it. */
export function serverSetting(settings: BuildSettings): ServerSetting | null {
  // Only https counts as an override. An http address is ignored, and the server then follows from
  // the ids below.
  if (/^https:\/\//i.test((settings.apiBase ?? '').trim())) return null;
  const code = (settings.erpCcode ?? '').trim().toUpperCase();
  // Looks for firm names anywhere in the joined ids, so a package id that companyOf doesn't know
  // can still select its server. The first match wins: an id naming both Quenza and Velmora goes
  // to Quenza.
  const ids = `${settings.packageId ?? ''} ${(settings.appKey ?? '').trim()} ${code}`.toLowerCase();
  if (ids.includes('quenza') || code === 'QZ') return 'QUENZA_SERVER_ROOT';
  if (ids.includes('halcyra') || code === 'HALCYRA' || code === 'HLC') return 'HALCYRA_SERVER_ROOT';
  if (/velmora|qv-customer/.test(ids) || code === 'VELMORA') return 'VELMORA_SERVER_ROOT';
  return 'FALLBACK_SERVER_ROOT';
}

/**
 * Works out the API, ERP and HRM bases together, because the last is always built on the ERP base.
 */
function resolveWhiteLabelCloud(settings: BuildSettings) {
  const setting = serverSetting(settings);
  const servers = settings.servers ?? {};
  if (!setting) {
    const API_BASE = (settings.apiBase ?? '').trim().replace(/\/+$/, '');
    const ERP_BASE = API_BASE.replace(/\/api\/custapp\/?$/i, '').replace(/\/+$/, '');
    return { API_BASE, ERP_BASE, HRM_BASE: `${ERP_BASE}/api/hrmmobile` };
  }
  // An unset server gives an empty root, so the bases become relative paths such as
  // '/api/custapp'.
  const root = servers[setting] ?? '';
  // Reads the raw mode, so it ignores case itself: 'HRMS' counts as a staff build.
  const staffBuild = /^(hrms|reports)$/i.test((settings.appMode ?? '').trim());
  const ERP_BASE =
    setting === 'FALLBACK_SERVER_ROOT' && staffBuild ? (servers.VELMORA_SERVER_ROOT ?? '') : root;
  return { API_BASE: `${root}/api/custapp`, ERP_BASE, HRM_BASE: `${ERP_BASE}/api/hrmmobile` };
}

/**
 * An explicit code beats the names found in the ids. HALCYRA and HLC share one logo, filed under
 * HLC. An unknown code is returned unchanged, and null is left for a build with neither a code nor
 * a known name.
 */
function bundledLogo(code: string, ids: string): string | null {
  if (code === 'QZ' || code === 'HLC' || code === 'VELMORA') return code;
  if (code === 'HALCYRA') return 'HLC';
  if (ids.includes('quenza')) return 'QZ';
  if (ids.includes('halcyra')) return 'HLC';
  return /velmora|qv-customer/.test(ids) ? 'VELMORA' : code || null;
}
