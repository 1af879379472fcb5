import { PermissionsAndroid } from 'react-native';

import { alertPermissionDenied, type PermissionAlert } from './permissionAlert';

/** Prompts unless the user has already granted or permanently denied it. Shows `alert` if denied. */
export async function requestCameraPermission(alert?: PermissionAlert): Promise<boolean> {
  const { PERMISSIONS, RESULTS } = PermissionsAndroid;
  const result = await PermissionsAndroid.request(PERMISSIONS.CAMERA);
  if (result === RESULTS.GRANTED) return true;
  alertPermissionDenied('camera', result === RESULTS.NEVER_ASK_AGAIN, alert);
  return false;
}
