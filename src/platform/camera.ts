import { PermissionsAndroid } from 'react-native';

/** Asks the person to let the app use the camera, unless they have answered for good. */
export async function askForCamera(): Promise<boolean> {
  const answer = await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.CAMERA);
  return answer === PermissionsAndroid.RESULTS.GRANTED;
}
