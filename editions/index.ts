import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import {
  serverSetting,
  SERVER_SETTINGS,
  type BuildSettings,
  type ServerSetting,
} from '../src/config/edition';

/** One client firm's build. Environment variables override `servers`. */
export interface Edition {
  name: string;
  packageId: string;
  scheme: string;
  appKey?: string;
  erpCcode?: string;
  icon: string;
  servers: Partial<Record<ServerSetting, string>>;
}

export interface Build extends BuildSettings {
  edition: string;
  name: string;
  scheme: string;
  icon: string;
  version: string;
  allSections: string;
  embed: string;
  servers: Partial<Record<ServerSetting, string>>;
}

const folder = path.join(process.cwd(), 'editions');
const env = (name: string) => process.env[name]?.trim() || undefined;

/** Loads the edition named by `EDITION` and applies the environment's overrides. */
export function loadBuild(): Build {
  const id = env('EDITION') ?? 'velmora';
  const names = readdirSync(folder)
    .filter((file) => file.endsWith('.json'))
    .map((file) => file.slice(0, -'.json'.length));
  if (!names.includes(id)) {
    throw new Error(`There is no edition "${id}". EDITION can be ${names.join(', ')}.`);
  }
  const edition = JSON.parse(readFileSync(path.join(folder, `${id}.json`), 'utf8')) as Edition;
  return {
    edition: id,
    name: edition.name,
    scheme: edition.scheme,
    icon: edition.icon,
    packageId: env('APP_PACKAGE_ID') ?? edition.packageId,
    apiBase: env('APP_API_BASE'),
    appKey: env('APP_KEY') ?? edition.appKey,
    erpCcode: env('APP_ERP_CCODE') ?? edition.erpCcode,
    appMode: env('APP_MODE'),
    allSections: env('APP_ALL_SECTIONS') ?? '',
    embed: env('APP_EMBED') ?? '',
    version: env('APP_VERSION') ?? '1.0.0',
    servers: resolveServers(edition),
  };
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
  const required = serverSetting(build);
  if (required && !build.servers[required]) {
    throw new Error(
      `The edition "${build.edition}" has no server. Set ${required}, for example to https://shop.example.com.`,
    );
  }
}
