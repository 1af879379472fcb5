import { PermissionsAndroid } from 'react-native';

/** Prompts unless the user has already granted or permanently denied it. */
export async function requestCameraPermission(): Promise<boolean> {
  const result = await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.CAMERA);
  return result === PermissionsAndroid.RESULTS.GRANTED;
}
