import { AndroidConfig, withAndroidManifest, type ConfigPlugin } from 'expo/config-plugins';

/** A Bluetooth scanner or keyboard that connects, a dock, a larger text size. */
const HANDLED = ['navigation', 'touchscreen', 'fontScale'];

/**
 * Android rebuilds the activity, and with it closes all open screens, for each change of the device
 * that the manifest doesn't name. The template leaves these out; React Native handles them.
 */
export const withConfigChanges: ConfigPlugin = (config) =>
  withAndroidManifest(config, (mod) => {
    const { $ } = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    const named = $['android:configChanges']?.split('|') ?? [];
    $['android:configChanges'] = [...new Set([...named, ...HANDLED])].join('|');
    return mod;
  });
