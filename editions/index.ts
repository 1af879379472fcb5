import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import {
  companyOf,
  isLocalOrigin,
  resolveBuild,
  serverSetting,
  siteSetting,
  SERVER_SETTINGS,
  type BuildSettings,
  type ServerSetting,
} from '../src/config/edition';

/** One client firm's build. Environment variables override `servers`. */
interface Edition {
  name: string;
  packageId: string;
  scheme: string;
  appKey?: string;
  erpCcode?: string;
  icon: string;
  servers: Partial<Record<ServerSetting, string>>;
}

interface Build extends BuildSettings {
  edition: string;
  name: string;
  scheme: string;
  icon: string;
  version: string;
  allSections: string;
  embed: string;
  cart: string;
  servers: Partial<Record<ServerSetting, string>>;
}

const folder = path.join(process.cwd(), 'editions');
const env = (name: string) => process.env[name]?.trim() || undefined;

/** Loads the edition named by `EDITION` and applies the environment's overrides. */
export function loadBuild(): Build {
  const id = env('EDITION') ?? 'velmora';
  // Set by `npm start` and `npm run dev`, which never use the firm's own servers.
  const sampleShop = env('APP_SAMPLE_SHOP');
  const names = readdirSync(folder)
    .filter((file) => file.endsWith('.json'))
    .map((file) => file.slice(0, -'.json'.length));
  if (!names.includes(id)) {
    throw new Error(`There is no edition "${id}". EDITION can be ${names.join(', ')}.`);
  }
  const edition = JSON.parse(readFileSync(path.join(folder, `${id}.json`), 'utf8')) as Edition;
  const packageId = env('APP_PACKAGE_ID') ?? edition.packageId;
  const appMode = env('APP_MODE');
  // With an id that names no firm, the app would take itself for Velmora's: the edition's own decides.
  const isNamed = [packageId, env('APP_KEY') ?? ''].some((appId) => companyOf(appId));
  const own =
    isNamed || !companyOf(edition.packageId) ? null : resolveBuild({ ...edition, appMode });
  const appKey = env('APP_KEY') ?? edition.appKey ?? own?.APP_KEY;
  const erpCcode = env('APP_ERP_CCODE') ?? edition.erpCcode ?? own?.ERP_DEFAULT_CCODE;
  if (id !== 'default' && !companyOf(edition.packageId) && !(appKey && erpCcode)) {
    throw new Error(
      `The edition "${id}" needs its own appKey and erpCcode. Without them, the app takes it for Velmora's.`,
    );
  }
  return {
    edition: id,
    name: edition.name,
    scheme: edition.scheme,
    icon: edition.icon,
    packageId,
    apiBase: sampleShop ? undefined : resolveApiBase(),
    appKey,
    erpCcode,
    appMode,
    allSections: env('APP_ALL_SECTIONS') ?? '',
    embed: env('APP_EMBED') ?? '',
    cart: env('APP_CART') ?? '',
    version: env('APP_VERSION') ?? '1.0.0',
    servers: sampleShop ? sampleServers(sampleShop) : resolveServers(edition),
  };
}

/** The sample shop plays every server: at a URL, or at the page's own origin. */
function sampleServers(shop: string): Build['servers'] {
  const roots = SERVER_SETTINGS.filter((name) => name.endsWith('_SERVER_ROOT'));
  return shop === 'page' ? {} : Object.fromEntries(roots.map((name) => [name, shop]));
}

/** The app would ignore any other address, or take it for the API's root. */
function resolveApiBase() {
  const value = env('APP_API_BASE');
  if (!value) return undefined;
  if (!/^https:\/\/[^/\s?#][^\s?#]*\/api\/custapp\/*$/i.test(value) || !URL.canParse(value)) {
    throw new Error(
      `APP_API_BASE is not a valid address: "${value}". Expected something like https://shop.example.com/api/custapp.`,
    );
  }
  return value;
}

function resolveServers(edition: Edition) {
  const servers: Build['servers'] = {};
  for (const name of SERVER_SETTINGS) {
    const value = (env(name) ?? edition.servers[name])?.replace(/\/+$/, '');
    if (!value) continue;
    if (name !== 'QUENZA_ERP_ALT_HOST' && !isOrigin(value)) {
      throw new Error(
        `${name} is not a valid origin: "${value}". Expected something like https://shop.example.com.`,
      );
    }
    servers[name] = value;
  }
  return servers;
}

function isOrigin(text: string) {
  if (!/^https?:\/\/[^/\s]+$/i.test(text) || !URL.canParse(text)) return false;
  return text.startsWith('https:') || isLocal(new URL(text).hostname);
}

/** Plain HTTP is allowed only for development: localhost or the local network. */
const isLocal = (host: string) =>
  /^(localhost|127\.|10\.|192\.168\.|172\.(1[6-9]|2\d|3[01])\.|\[::1\])/.test(host) ||
  host.endsWith('.local');

/** Unlike the web build, a native build has no page origin to fall back on. */
export function checkPhoneBuild(build: Build) {
  const missing = [...new Set(requiredSettings(build))].filter((name) => !build.servers[name]);
  if (missing.length) {
    throw new Error(
      `The edition "${build.edition}" lacks an address. Set ${missing.join(' and ')}, for example to https://shop.example.com.`,
    );
  }
}

function requiredSettings(build: Build): ServerSetting[] {
  const { API_ORIGIN, APP_MODE, ERP_DEFAULT_CCODE } = resolveBuild(build);
  const server = serverSetting(build);
  const required = server ? [server] : [];
  if (server === 'FALLBACK_SERVER_ROOT' && /^(hrms|reports)$/.test(APP_MODE)) {
    required.push('VELMORA_SERVER_ROOT');
  }
  if (/^(rider|onboarding)$/.test(APP_MODE)) required.push('ONBOARDING_SERVER_ROOT');
  // A development server is its own site.
  if (isLocalOrigin(API_ORIGIN)) return required;

  for (const use of ['portal', 'media'] as const) {
    const site = (hasHalcyraSite: boolean) =>
      siteSetting(use, { company: ERP_DEFAULT_CCODE, apiOrigin: API_ORIGIN, hasHalcyraSite });
    // Halcyra may share another firm's site; with neither set, ask for its own.
    if (!build.servers[site(false)]) required.push(site(true));
  }
  return required;
}

/** Android installs an update only if its code is higher: 2.3.1 gives 2003001. */
export function versionCode(version: string): number {
  const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number);
  const code = major * 1e6 + minor * 1e3 + patch;
  if (!/^\d+(\.\d{1,3}){0,2}$/.test(version) || code < 1 || code > 2.1e9) {
    throw new Error(
      `APP_VERSION is not a valid version: "${version}". Expected something like 2.3.1.`,
    );
  }
  return code;
}
