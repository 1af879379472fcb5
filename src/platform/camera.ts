import { PermissionsAndroid } from 'react-native';

import { reportRefusal, type Refusal } from './refusal';

/** Prompts unless the user has already granted or permanently denied it; `refusal` is an alert. */
export async function requestCameraPermission(refusal?: Refusal): Promise<boolean> {
  const { PERMISSIONS, RESULTS } = PermissionsAndroid;
  const result = await PermissionsAndroid.request(PERMISSIONS.CAMERA);
  if (result === RESULTS.GRANTED) return true;
  reportRefusal('camera', result === RESULTS.NEVER_ASK_AGAIN, refusal);
  return false;
}
