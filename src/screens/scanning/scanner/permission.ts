import { showAlert } from '@/platform/alerts';
import { requestCameraPermission } from '@/platform/camera';

/** Asks for the camera before a scanner opens; a refusal shows `message` in an alert. */
export async function allowScanning(message: string): Promise<boolean> {
  const isGranted = await requestCameraPermission().catch(() => false);
  if (!isGranted) showAlert('Camera access needed', message);
  return isGranted;
}
