import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as Device from 'expo-device';

import type { BuildExtra } from './types';

export const buildExtra: BuildExtra = Constants.expoConfig?.extra ?? {};
export const packageId = Application.applicationId ?? buildExtra.packageId ?? '';
/** The web page's origin; empty on a device. */
export const pageOrigin = () => '';
/** Empty when the build has no version. */
export const installedVersion = Application.nativeApplicationVersion ?? '';
// The app is updated only through its store, so it always runs the bundle that it was built with.
export const updateId: string | null = null;
export const embeddedLaunch = true;
export const deviceName = Device.deviceName ?? Device.modelName ?? '';
export const osVersion = Device.osVersion ?? '';
