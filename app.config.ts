import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';
import path from 'node:path';

import { checkPhoneBuild, loadBuild, versionCode } from './editions';
import { withConfigChanges } from './scripts/plugins/with-config-changes';
import { withGradleMemory } from './scripts/plugins/with-gradle-memory';
import { withLegacyCameraStorage } from './scripts/plugins/with-legacy-camera-storage';
import { withOneShotBodies } from './scripts/plugins/with-one-shot-bodies';
import { withOpenableLinks } from './scripts/plugins/with-openable-links';
import { withReleaseSigning } from './scripts/plugins/with-release-signing';

// Gradle and the Expo CLI evaluate this file too, so a build counts as a phone's unless it says
// otherwise. The bundler's workers inherit the variable.
if (/ (--web|(-p|--platform)[ =]web)\b/.test(process.argv.join(' ')))
  process.env.BUILD_FOR ??= 'browser';
const isForPhone = process.env.BUILD_FOR !== 'browser';

const build = loadBuild();
if (isForPhone) checkPhoneBuild(build);
const usesHttpServer = Object.values(build.servers).some((url) => url.startsWith('http:'));

const config: ExpoConfig = {
  name: build.name,
  slug: `jewellery-${build.edition}`,
  version: build.version,
  scheme: build.scheme,
  icon: build.icon,
  orientation: 'default',
  userInterfaceStyle: 'automatic',
  backgroundColor: '#0B1F1A',
  platforms: ['android', 'web'],
  android: {
    package: build.packageId,
    versionCode: isForPhone ? versionCode(build.version) : undefined,
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE || undefined,
    adaptiveIcon: { foregroundImage: build.icon, backgroundColor: '#0B1F1A' },
    // Without exact alarms, a reminder can come an hour late. The last two are for photos, scanning,
    // voice notes and the try-on screen.
    permissions: [
      'POST_NOTIFICATIONS',
      'VIBRATE',
      'SCHEDULE_EXACT_ALARM',
      'ACCESS_FINE_LOCATION',
      'CAMERA',
      'RECORD_AUDIO',
    ],
    // The template and libraries request these, but the app only uses its own storage.
    blockedPermissions: ['READ_EXTERNAL_STORAGE', 'SYSTEM_ALERT_WINDOW'].map(
      (name) => `android.permission.${name}`,
    ),
  },
  web: { bundler: 'metro', output: 'single', favicon: build.icon, name: build.name },
  plugins: [
    ['expo-splash-screen', { backgroundColor: '#0B1F1A', image: build.icon, imageWidth: 160 }],
    [
      'expo-notifications',
      {
        icon: path.join(path.dirname(build.icon), 'notice.png'),
        color: '#E07820',
        // Must match `notifySound.ts`. Used for background notifications that name no channel.
        defaultChannel: 'quenza_alerts_v2',
        sounds: ['./assets/notification.wav'],
      },
    ],
    ['expo-build-properties', { android: { usesCleartextTraffic: usesHttpServer } }],
    [
      'expo-font',
      { fonts: ['./assets/icons/Ionicons.ttf', './assets/icons/MaterialCommunityIcons.ttf'] },
    ],
    ['expo-audio', { enableBackgroundPlayback: false }],
    'expo-image-picker',
    'expo-secure-store',
    'expo-sqlite',
  ],
  experiments: { reactCompiler: true },
  extra: {
    apiBase: build.apiBase,
    appKey: build.appKey,
    erpCcode: build.erpCcode,
    appMode: build.appMode,
    allSections: build.allSections,
    embed: build.embed,
    cart: build.cart,
    packageId: build.packageId,
    servers: build.servers,
    eas: { projectId: process.env.EXPO_PROJECT_ID || undefined },
  },
};

// The system's schemes, and those of the ERP apps that a session can be handed off to.
const OPENABLE = ['tel', 'sms', 'mailto', 'velmora-erp', 'quenza-erp'];
export default withOpenableLinks(
  withOneShotBodies(
    withReleaseSigning(withGradleMemory(withLegacyCameraStorage(withConfigChanges(config)))),
  ),
  OPENABLE,
);
