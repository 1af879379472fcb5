import { recordCall } from './device';
import { reportRefusal, type Refusal } from './refusal';

/** The browser prompts by itself when the camera is first used. */
export async function requestCameraPermission(refusal?: Refusal): Promise<boolean> {
  const isGranted = recordCall('camera', 'permission', {}, true);
  if (!isGranted) reportRefusal('camera', false, refusal);
  return isGranted;
}
