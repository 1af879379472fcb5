import { recordCall } from './device';

/** The browser prompts by itself when the camera is first used. */
export const requestCameraPermission = async (): Promise<boolean> =>
  recordCall('camera', 'permission', {}, true);
