import { recordCall } from './device';
import { alertPermissionDenied, type PermissionAlert } from './permissionAlert';

/** The browser prompts by itself when the camera is first used. */
export async function requestCameraPermission(alert?: PermissionAlert): Promise<boolean> {
  const isGranted = recordCall('camera', 'permission', {}, true);
  if (!isGranted) alertPermissionDenied('camera', false, alert);
  return isGranted;
}
