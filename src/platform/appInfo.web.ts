import { deviceStart } from './device';
import type { BuildExtra } from './types';

// The bundler writes the build's settings in here; unit tests run without any.
const manifest = JSON.parse(process.env.APP_MANIFEST ?? '{}') as {
  version?: string;
  extra?: BuildExtra;
};

export const buildExtra: BuildExtra = { ...manifest.extra, ...deviceStart().build };
export const packageId = buildExtra.packageId ?? '';
export const pageOrigin = () => globalThis.location?.origin ?? '';
export const installedVersion = manifest.version ?? '';
export const updateId: string | null = null;
export const embeddedLaunch = true;
export const deviceName = 'Browser';
export const osVersion = '';
