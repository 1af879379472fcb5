import { withAndroidManifest, type ConfigPlugin } from 'expo/config-plugins';

const PERMISSION = 'android.permission.WRITE_EXTERNAL_STORAGE';

/**
 * Below Android 10 the image picker won't open the camera without the storage permission.
 * This declares it for those versions only, overriding the libraries' wider declarations.
 */
export const withLegacyCameraStorage: ConfigPlugin = (config) =>
  withAndroidManifest(config, (mod) => {
    const { manifest } = mod.modResults;
    const others = (manifest['uses-permission'] ?? []).filter(
      ({ $ }) => $['android:name'] !== PERMISSION,
    );
    const attributes = {
      'android:name': PERMISSION,
      'android:maxSdkVersion': '28',
      'tools:replace': 'android:maxSdkVersion',
    };
    manifest.$['xmlns:tools'] = 'http://schemas.android.com/tools';
    manifest['uses-permission'] = [...others, { $: attributes }];
    return mod;
  });
