/*
 * Checks the signing settings, generates the Android project and has Gradle build it as an APK and
 * an app bundle. Both are then copied to `dist/release/` under the app's id and version, with the
 * licence notices beside them. Gradle gets the keystore's settings through its environment.
 */
import { spawnSync } from 'node:child_process';
import { copyFileSync, existsSync, mkdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { findSdk, prebuild } from '../android.mjs';
import { writeNotices } from '../notices.mjs';
import { UserError } from '../tools.mjs';

const REQUIRED = ['ANDROID_KEYSTORE_FILE', 'ANDROID_KEYSTORE_PASSWORD', 'ANDROID_KEY_ALIAS'];
const OUTPUTS = 'android/app/build/outputs';

/** A signed APK and app bundle of one edition, in dist/release/. */
export default async function release() {
  // The keystore and SDK are looked up here, so a missing one ends the command before the project
  // is generated.
  const env = {
    ...process.env,
    ANDROID_KEYSTORE_FILE: findKeystore(),
    ANDROID_HOME: findSdk(),
    BUILD_FOR: 'phone',
    NODE_ENV: 'production',
  };
  await prebuild();

  const isWindows = process.platform === 'win32';
  const { status, error } = spawnSync(
    isWindows ? 'gradlew.bat' : './gradlew',
    [':app:assembleRelease', ':app:bundleRelease'],
    { cwd: 'android', env, stdio: 'inherit', shell: isWindows },
  );
  // The status is null when Gradle couldn't start or was killed, which must fail too.
  if (status !== 0) {
    throw new UserError(`The release build failed: ${error?.message ?? 'see the lines above.'}`);
  }

  const { applicationId, elements } = JSON.parse(
    readFileSync(`${OUTPUTS}/apk/release/output-metadata.json`, 'utf8'),
  );
  // Id `com.example` and version 1.2.0 give `com.example-1.2.0.apk` and `.aab`.
  const target = `dist/release/${applicationId}-${elements[0].versionName}`;
  mkdirSync(path.dirname(target), { recursive: true });
  copyFileSync(`${OUTPUTS}/apk/release/${elements[0].outputFile}`, `${target}.apk`);
  copyFileSync(`${OUTPUTS}/bundle/release/app-release.aab`, `${target}.aab`);
  writeNotices(path.dirname(target));
  console.log(`Built ${target}.apk and ${target}.aab`);
}

function findKeystore() {
  // An empty variable counts as missing.
  const missing = REQUIRED.filter((name) => !process.env[name]);
  if (missing.length) {
    throw new UserError(`A release is signed with the firm's keystore: set ${missing.join(', ')}.`);
  }
  // Made absolute because Gradle runs in `android/`, not here.
  const file = path.resolve(process.env.ANDROID_KEYSTORE_FILE);
  if (!existsSync(file)) throw new UserError(`There is no keystore at ${file}.`);
  if (process.env.ANDROID_KEY_ALIAS.toLowerCase() === 'androiddebugkey') {
    throw new UserError("A release can't be signed with the debug key, which is public.");
  }
  return file;
}
