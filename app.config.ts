import 'tsx/cjs';

import type { ExpoConfig } from 'expo/config';

import { checkPhoneBuild, chosenBuild } from './editions';
import { withOpenableLinks } from './scripts/with-openable-links';

const build = chosenBuild();
if (process.env.BUILD_FOR === 'phone') checkPhoneBuild(build);
const localServer = Object.values(build.servers).some((address) => address.startsWith('http:'));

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
    adaptiveIcon: { foregroundImage: build.icon, backgroundColor: '#0B1F1A' },
    permissions: ['POST_NOTIFICATIONS', 'VIBRATE', 'ACCESS_FINE_LOCATION'],
  },
  web: { bundler: 'metro', output: 'single', favicon: build.icon, name: build.name },
  plugins: [
    ['expo-splash-screen', { backgroundColor: '#0B1F1A', image: build.icon, imageWidth: 160 }],
    ['expo-notifications', { sounds: ['./assets/notification.wav'] }],
    ['expo-build-properties', { android: { usesCleartextTraffic: localServer } }],
    [
      'expo-font',
      { fonts: ['./assets/icons/Ionicons.ttf', './assets/icons/MaterialCommunityIcons.ttf'] },
    ],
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
    packageId: build.packageId,
    servers: build.servers,
  },
};

// Besides the phone's own, the staff apps that this one hands a session to.
export default withOpenableLinks(config, ['tel', 'sms', 'mailto', 'velmora-erp', 'quenza-erp']);
