import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import {
  serverSetting,
  SERVER_SETTINGS,
  type BuildSettings,
  type ServerSetting,
} from '../src/config/edition';

/** One client firm's build. `servers` may name its servers for good; the environment wins. */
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
const setting = (name: string) => process.env[name]?.trim() || undefined;

/** The edition that `EDITION` names, with every setting that the environment overrides. */
export function chosenBuild(): Build {
  const id = setting('EDITION') ?? 'velmora';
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
    packageId: setting('APP_PACKAGE_ID') ?? edition.packageId,
    apiBase: setting('APP_API_BASE'),
    appKey: setting('APP_KEY') ?? edition.appKey,
    erpCcode: setting('APP_ERP_CCODE') ?? edition.erpCcode,
    appMode: setting('APP_MODE'),
    allSections: setting('APP_ALL_SECTIONS') ?? '',
    embed: setting('APP_EMBED') ?? '',
    version: setting('APP_VERSION') ?? '1.0.0',
    servers: chosenServers(edition),
  };
}

function chosenServers(edition: Edition) {
  const servers: Build['servers'] = {};
  for (const name of SERVER_SETTINGS) {
    const value = (setting(name) ?? edition.servers[name])?.replace(/\/+$/, '');
    if (!value) continue;
    if (name !== 'QUENZA_ERP_ALT_HOST' && !isOrigin(value)) {
      throw new Error(
        `${name} is no server address: "${value}". It looks like https://shop.example.com.`,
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

/** Plain http is for trying things out: this machine, or one on the local network. */
const isLocal = (host: string) =>
  /^(localhost|127\.|10\.|192\.168\.|172\.(1[6-9]|2\d|3[01])\.|\[::1\])/.test(host) ||
  host.endsWith('.local');

/** A phone has no page address to fall back to: a build for it must know its server. */
export function checkPhoneBuild(build: Build) {
  const needed = serverSetting(build);
  if (needed && !build.servers[needed]) {
    throw new Error(
      `The edition "${build.edition}" has no server. Set ${needed}, for example to https://shop.example.com.`,
    );
  }
}
