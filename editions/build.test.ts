/*
 * Checks how environment variables and an edition's file become a build, and which settings stop
 * one. Most tests stub variables and call loadBuild in this process, which works because it reads
 * the environment at each call. The others run a script in a separate Node.js process with a bare
 * environment and look at its exit status and output. The last one generates a whole Android
 * project in a temporary folder and reads the files back.
 */
import { spawnSync } from 'node:child_process';
import { cpSync, mkdtempSync, readFileSync, realpathSync, rmSync, symlinkSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { afterEach, expect, it, onTestFinished, vi } from 'vitest';

import { checkPhoneBuild, loadBuild, versionCode } from '.';
import { resolveBuild, serverSetting } from '../src/config/edition';

const SHOP = 'https://shop.example.com';
const SITE = 'https://www.example.com';
/**
 * Enough for a Quenza phone build to pass the check: a server and a site. Other cases add to this
 * set.
 */
const QUENZA = { EDITION: 'quenza', QUENZA_SERVER_ROOT: SHOP, QUENZA_SITE_ORIGIN: SITE };

// The stubs change the environment of the whole process, so an EDITION left over from one case
// would decide the next.
afterEach(() => void vi.unstubAllEnvs());

/** Runs Node.js with no settings but these. */
function node(args: string[], settings: object, cwd?: string) {
  // This replaces the environment instead of adding to it, so settings in a developer's shell
  // can't change the result. The caller's settings come last and win.
  const env = {
    PATH: process.env.PATH,
    HOME: os.homedir(),
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
    ...settings,
  } as never;
  return spawnSync(process.execPath, args, { cwd, env, encoding: 'utf8' });
}

it.each<[Record<string, string>, string | null]>([
  [QUENZA, null],
  [{ VELMORA_SERVER_ROOT: 'http://10.0.2.2:8787' }, null],
  [{}, 'VELMORA_SERVER_ROOT'],
  [{ EDITION: 'quenza', QUENZA_SERVER_ROOT: SHOP }, 'QUENZA_SITE_ORIGIN'],
  [{ EDITION: 'halcyra', HALCYRA_SERVER_ROOT: SHOP }, 'HALCYRA_SITE_ORIGIN'],
  [{ APP_API_BASE: `${SHOP}/api/custapp` }, 'VELMORA_SITE_ORIGIN'],
  [{ ...QUENZA, APP_MODE: 'rider' }, 'ONBOARDING_SERVER_ROOT'],
])('a phone build with %j lacks %s', (settings, missing) => {
  for (const [name, value] of Object.entries(settings)) vi.stubEnv(name, value);
  // Wrapped in a function so that an error from either loading or checking reaches the expectation
  // instead of ending the test.
  const check = () => checkPhoneBuild(loadBuild());
  if (missing) expect(check).toThrow(missing);
  else expect(check).not.toThrow();
});

const TRADE = { EDITION: 'quenza', APP_PACKAGE_ID: 'com.quenza.trade' };

// com.example.trade names no firm, so the edition's own package id decides the key and the
// company. In the last case APP_KEY does name one, and Halcyra wins over the default Velmora
// edition.
it.each<[Record<string, string>, string]>([
  [{ EDITION: 'quenza' }, 'quenza-customer QZ QUENZA'],
  [{ EDITION: 'quenza', APP_MODE: 'hrms' }, 'quenza-hrms QZ QUENZA'],
  [TRADE, 'quenza-customer QZ QUENZA'],
  [{ ...TRADE, APP_MODE: 'hrms' }, 'quenza-hrms QZ QUENZA'],
  [{ ...TRADE, APP_KEY: 'quenza-trade' }, 'quenza-trade QZ QUENZA'],
  [{ EDITION: 'quenza', APP_PACKAGE_ID: 'com.example.trade' }, 'quenza-customer QZ QUENZA'],
  [{ EDITION: 'velmora', APP_PACKAGE_ID: 'com.example.trade' }, 'qv-customer VELMORA VELMORA'],
  [{ APP_PACKAGE_ID: 'com.example.trade', APP_KEY: 'halcyra-erp' }, 'halcyra-erp HALCYRA HALCYRA'],
])('a build with %j is %s', (settings, expected) => {
  for (const [name, value] of Object.entries(settings)) vi.stubEnv(name, value);
  const build = loadBuild();
  const { APP_KEY, ERP_DEFAULT_CCODE } = resolveBuild(build);
  // Cuts the setting down to its firm, so QUENZA_SERVER_ROOT reads QUENZA in the expected text.
  const server = serverSetting(build)?.replace('_SERVER_ROOT', '');
  expect(`${APP_KEY} ${ERP_DEFAULT_CCODE} ${server}`).toBe(expected);
});

// The address must be HTTPS, have a host and end in /api/custapp, in any case and with or without
// slashes after it. A query fails because nothing else may follow the path, and three slashes
// leave no host.
it.each([
  [`${SHOP}/api/custapp`, true],
  [`${SHOP}/app/API/custapp/`, true],
  [SHOP, false],
  [`${SHOP}/api/custapp?x=1`, false],
  ['http://shop.example.com/api/custapp', false],
  // The app would ignore it, unlike a development server in a *_SERVER_ROOT.
  ['http://localhost:8787/api/custapp', false],
  ['shop.example.com/api/custapp', false],
  ['/api/custapp', false],
  ['https:///api/custapp', false],
])('APP_API_BASE can be %s: %s', (url, isValid) => {
  vi.stubEnv('APP_API_BASE', url);
  if (isValid) expect(loadBuild().apiBase).toBe(url);
  else expect(loadBuild).toThrow(/^APP_API_BASE is not a valid address/);
});

it('stops a build with a wrong setting in one sentence', { timeout: 60_000 }, () => {
  const { status, stderr } = node(['scripts/run.mjs', 'build', 'web'], { APP_API_BASE: SHOP });
  // The dot matches no line break, so the pattern allows a single line: a stack trace after the
  // message would fail it.
  expect([status, stderr]).toEqual([1, expect.stringMatching(/^APP_API_BASE is not .+\n$/)]);
});

it('uses only the sample shop where it is asked to', () => {
  // This APP_API_BASE lacks /api/custapp and would normally stop the build. That loadBuild doesn't
  // throw shows it ignores the address when a sample shop is set.
  for (const [name, value] of Object.entries({ ...QUENZA, APP_API_BASE: SHOP })) {
    vi.stubEnv(name, value);
  }
  vi.stubEnv('APP_SAMPLE_SHOP', 'page');
  expect(loadBuild()).toMatchObject({ apiBase: undefined, servers: {} });
  // A URL fills in each server root but no site origin, while "page" above leaves the servers
  // empty.
  vi.stubEnv('APP_SAMPLE_SHOP', 'http://localhost:8787');
  const { apiBase, servers } = loadBuild();
  expect([apiBase, servers.QUENZA_SERVER_ROOT, servers.QUENZA_SITE_ORIGIN]).toEqual([
    undefined,
    'http://localhost:8787',
    undefined,
  ]);
});

it('gives each later version a higher code, and refuses what it can’t order', () => {
  // Each part has three digits to itself: 1.9.12 gives 1,009,012, which is below the 1,010,000 of
  // 1.10, though 1.9 is the larger decimal number.
  expect(['1.9.12', '1.10', '2'].map(versionCode)).toEqual([1_009_012, 1_010_000, 2_000_000]);
  // In turn: a suffix that is no number, a part over 999 that would give 1.1000.0 the same code as
  // 2, a code of zero, and one above the limit of 2.1 billion.
  for (const version of ['1.2.0-beta', '1.1000.0', '0.0.0', '2101.0.0']) {
    expect(() => versionCode(version)).toThrow('APP_VERSION');
  }
});

/**
 * The file only has to exist for these tests, so package.json will do. The password is a text that
 * can be searched for in the generated project.
 */
const KEY = {
  ANDROID_KEYSTORE_FILE: 'package.json',
  ANDROID_KEYSTORE_PASSWORD: 'not-on-disk',
  ANDROID_KEY_ALIAS: 'upload',
};

// Each case gets past the checks before it: no keystore setting, a missing file, the debug key's
// alias, then a complete key without an SDK.
it.each([
  [{}, 'set ANDROID_KEYSTORE_FILE'],
  [{ ...KEY, ANDROID_KEYSTORE_FILE: 'none.jks' }, 'There is no keystore'],
  [{ ...KEY, ANDROID_KEY_ALIAS: 'androiddebugkey' }, 'debug key'],
  [{ ...KEY, ANDROID_HOME: 'none' }, 'No Android SDK'],
])('refuses a release with %j', (settings, message) => {
  const { status, stderr } = node(['scripts/run.mjs', 'release'], settings);
  expect([status, stderr]).toEqual([1, expect.stringContaining(message)]);
});

it('generates the Android project of an edition', { timeout: 240_000 }, () => {
  const root = mkdtempSync(path.join(os.tmpdir(), 'prebuild-'));
  // Registered right after the folder is made, so it is removed even if a later step fails.
  onTestFinished(() => rmSync(root, { recursive: true }));
  // Generation writes into its working folder, so it runs on a copy of what it needs, not on the
  // repository.
  const copied = ['package.json', 'package-lock.json', 'app.config.ts', 'editions', 'scripts'];
  for (const name of [...copied, 'assets', 'src/config']) {
    cpSync(name, path.join(root, name), { recursive: true });
  }
  // Linked, as a copy would be slow. The junction type matters only on Windows, where it avoids
  // the rights a symbolic link needs.
  symlinkSync(realpathSync('node_modules'), path.join(root, 'node_modules'), 'junction');
  const read = (file: string) => readFileSync(path.join(root, file), 'utf8');

  // Asks twice whether the project is current: right after generating it, and again after changing
  // EDITION, when a project made for Quenza must count as out of date.
  const script = `
    const { prebuild, isProjectCurrent } = await import('./scripts/android.mjs');
    await prebuild();
    const same = isProjectCurrent();
    process.env.EDITION = 'halcyra';
    console.log({ same, other: isProjectCurrent() });`;
  const settings = { ...QUENZA, ...KEY, APP_VERSION: '2.3.1' };
  const { stdout, stderr } = node(['--input-type=module', '-e', script], settings, root);
  // The second argument is shown on failure, so the errors of the separate process aren't lost.
  expect(stdout, stderr).toContain('{ same: true, other: false }');
  expect(read('package.json')).toBe(readFileSync('package.json', 'utf8'));

  const gradle = read('android/app/build.gradle');
  expect(gradle).toMatch(/applicationId ['"]com\.quenza\.customer['"]/);
  expect(gradle).toContain('versionCode 2003001');
  expect(gradle).toMatch(/release \{\s+signingConfig signingConfigs\.release/);
  // The build file names the variable that holds the keystore's path, and the password itself must
  // not be written into the project.
  expect(gradle).toMatch(/signingConfigs \{\s+release \{[^}]+ANDROID_KEYSTORE_FILE/);
  expect(gradle).not.toContain(KEY.ANDROID_KEYSTORE_PASSWORD);
  expect(read('android/gradle.properties')).toMatch(/jvmargs=-Xmx4g -XX:MaxMetaspaceSize=1g/);

  const manifest = read('android/app/src/main/AndroidManifest.xml');
  expect(manifest).toContain('android:usesCleartextTraffic="false"');
  // A permission marked tools:node="remove" is one the build takes out, so it is filtered from the
  // list.
  const permissions = [...manifest.matchAll(/<uses-permission [^>]*?permission\.(\w+)"[^>]*>/g)]
    .filter(([tag]) => !tag.includes('tools:node="remove"'))
    .map(([, name]) => name);
  // The whole list is compared, so a library that brings in a further permission fails the test
  // until someone decides about it.
  expect(permissions.sort()).toEqual([
    'ACCESS_COARSE_LOCATION',
    'ACCESS_FINE_LOCATION',
    'CAMERA',
    'INTERNET',
    'MODIFY_AUDIO_SETTINGS',
    'POST_NOTIFICATIONS',
    'RECORD_AUDIO',
    'SCHEDULE_EXACT_ALARM',
    'USE_BIOMETRIC',
    'USE_FINGERPRINT',
    'VIBRATE',
    'WRITE_EXTERNAL_STORAGE',
  ]);
});
