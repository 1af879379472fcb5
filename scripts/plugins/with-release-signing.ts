import { withAppBuildGradle, type ConfigPlugin } from 'expo/config-plugins';

// Gradle reads the settings when it runs, so that no password is written into android/.
const RELEASE_CONFIG = `signingConfigs {
        release {
            def keystore = System.getenv('ANDROID_KEYSTORE_FILE')
            if (keystore) storeFile file(keystore)
            storePassword System.getenv('ANDROID_KEYSTORE_PASSWORD')
            keyAlias System.getenv('ANDROID_KEY_ALIAS')
            keyPassword System.getenv('ANDROID_KEY_PASSWORD') ?: System.getenv('ANDROID_KEYSTORE_PASSWORD')
        }`;
const DEBUG_SIGNED_RELEASE = /(buildTypes \{.*?release \{)[^}]*?signingConfigs\.debug/s;

/** Signs release builds with the firm's keystore instead of the template's public debug key. */
export const withReleaseSigning: ConfigPlugin = (config) =>
  withAppBuildGradle(config, (mod) => {
    const { contents } = mod.modResults;
    if (contents.includes('signingConfigs.release')) return mod;
    if (!DEBUG_SIGNED_RELEASE.test(contents)) {
      throw new Error('android/app/build.gradle has changed: update with-release-signing.ts.');
    }
    mod.modResults.contents = contents
      .replace(DEBUG_SIGNED_RELEASE, '$1\n            signingConfig signingConfigs.release')
      .replace('signingConfigs {', RELEASE_CONFIG);
    return mod;
  });
