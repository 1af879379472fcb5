// The Android SDK and the native project in android/, which is generated and never edited.
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import { buildError, fingerprint } from './bundle.mjs';
import { run, UserError } from './tools.mjs';

const STAMP = 'android/.sources';
const SOURCES = ['app.config.ts', 'editions', 'assets', 'scripts/plugins', 'package-lock.json'];

export function findSdk() {
  const folders = { darwin: 'Library/Android/sdk', win32: 'AppData/Local/Android/Sdk' };
  const usual = path.join(os.homedir(), folders[os.platform()] ?? 'Android/Sdk');
  const sdk = process.env.ANDROID_HOME || process.env.ANDROID_SDK_ROOT || usual;
  if (!existsSync(sdk)) {
    throw new UserError(
      'No Android SDK was found: install it, or set ANDROID_HOME to where it is.',
    );
  }
  return sdk;
}

/** Whether android/ was generated for this edition, with these settings. */
export const isProjectCurrent = () =>
  existsSync(STAMP) && readFileSync(STAMP, 'utf8') === fingerprint(process.env, SOURCES);

/** Generates android/ from scratch. */
export async function prebuild() {
  console.log('Generating the Android project…');
  const args = ['prebuild', '--platform', 'android', '--clean', '--no-install'];
  const env = { BUILD_FOR: 'phone', CI: '1', EXPO_NO_GIT_STATUS: '1' };
  const { code, output } = await run('expo', args, { env, quiet: true });
  if (code) throw buildError(output);
  writeFileSync(STAMP, fingerprint(process.env, SOURCES));
}
